import type { CropJob } from './pictures';

/** What kind of scene a slot is: `N_SLOT_TYPE`. */
export const slotType = {
  SLOT_IMAGE: 0,
  /** a photo that a change of the theme brings in */
  SLOT_IMAGE_SEPARATOR: 1,
  /** a card of the theme, without a photo of its own */
  SLOT_SEPARATOR: 2,
  SLOT_VIDEO: 3,
  SLOT_VIDEO_SEPARATOR: 4,
} as const;

/** What a layer shows: `nLayerType`. */
export const layerType = {
  LAYER_IMAGE: 0,
  LAYER_VIDEO: 1,
  /** the theme's decoration */
  LAYER_SEPARATOR: 2,
  LAYER_TEXT: 3,
  LAYER_STICKER: 4,
} as const;

/** How many photos and seconds of video a theme takes. */
export interface ThemeLimits {
  /** -1 where the phone can't make clips */
  minImgNo: number;
  MinImageNum: number;
  MaxImageNum: number;
  MinVideoSec: number;
  MaxVideoSec: number;
}

/** What a clip is to be made of. */
export interface UserInputContext {
  nThemeNum: number;
  nImageNum: number;
  nVideoNum: number;
  ImageList: string[];
  VideoList: string[];
  nThumnailWidth: number;
  nThumnailHeight: number;
  /** size of the canvas, in pixels of the window */
  nWorkspaceWidth: number;
  nWorkspaceHeight: number;
  SaveTempPath: string;
  SaveOutputPath: string;
  /** stands on the first scene and on the last card */
  shopName: string;
  /** the fonts that the user's language shows in place of others, by the names of those */
  captionFonts?: Record<string, string>;
}

/** A box in the clip's frame of 1920 x 1080. */
export interface LayerPosition {
  nWidth: number;
  nHeight: number;
  leftTopPosition: { xPos: number; yPos: number };
}

/** A caption. Colours are "(red,green,blue,opacity in per cent)". */
export interface TextInformation {
  nTextFontSize: number;
  FillColor: string;
  TextColor: string;
  TextFontname: string;
  TextHAlign: string;
  TextVAlign: string;
  /** its lines as markup, joined by <br>; one without words is left out of the clip */
  TextHTML: string;
}

export interface Layer {
  nLayerType: number | string;
  layerSourcePath: string;
  layerSourcePosition: LayerPosition;
  textInformation: TextInformation;
  /** Of a video's layer, which names its still: the film itself. */
  videoPath?: string;
  /** The decoration covers nearly all of the photo, and gives way while that is cropped. */
  coversPhoto?: boolean;
  /** The owner has put it there, perhaps on a thing in the photo: that stands still below it. */
  isPlaced?: boolean;
}

/** A scene: its medium, the theme's decoration, then what the owner adds, from bottom to top. */
export interface Slot {
  N_SLOT_TYPE: number;
  N_LAYER_NUM: number;
  /** on iOS the photo that fills it, as it was picked */
  thumbnailPath: string;
  arrLayer: Layer[];
}

/** A caption's picture: PNG as base64, without an address before it. */
export interface TextImage {
  name: string;
  imgsrc: string;
}

export interface CropRequest {
  filesToCropArrs: CropJob[];
}

/** The step that is left and the one that is entered: 2 media, 3 design, 4 create, 0 another screen. */
export interface StepInfo {
  currStep: number;
  nextStep: number;
}

/** Words that end a command; numbers, also as text, tell how far it is. */
export const clipCancelled = 'ADCLIP_BG_CANCEL_COMPLETED';
export const clipFileMissing = 'FILE_NOT_FOUND';
export const clipComplete = 'CREATE_ADCLIP_COMPLETE';

/** Where the engine keeps what it makes, below the private folder. */
export const clipFolder = '.Quillnest/ADClip';
