import type { Orientation } from '../../../base/model/constants';
import type { Rect, Size, TurnedRect } from '../../../base/model/geometry';
import { FRAME_ID_PREFIX } from '../../workbench/model/constants';
import type { FramedPicture } from '../../workbench/model/pictureFit';

/** What lies over a scene's medium; its box in pixels of the canvas, where nothing is turned. */
export interface SceneLayer extends TurnedRect {
  elmType: number;
  /** a caption's words; without them the canvas shows how to type some, and the clip nothing */
  text: string;
  /** the picture of anything else */
  textImageSrc: string;
  /** the name under which the engine gets a caption's picture */
  textImageName: string;
  /** in pixels of the clip; where the box is too small for it, letters are smaller */
  fontSize: number;
  fontBold: boolean;
  fontItalic: boolean;
  fontUnderLine: boolean;
  fontColor: string;
  alpha: number;
  bgColor: string;
  bgAlpha: number;
  fontFamily: string;
  hAlign: string;
  vAlign: string;
  /** Of the theme's decoration: it gives way while the photo below it is cropped. */
  coversPhoto?: true;
  /** The owner has added it: its box grows with its words. Others have their place beside the photo. */
  isOwn?: true;
  /** The owner has put it where it is: the photo stands still below it. */
  isPlaced?: true;
}

/** A scene of the clip, with the medium that fills it. */
export interface ClipScene extends FramedPicture {
  slotType: number;
  elementType: number;
  /** what the canvas shows: of a photo the working copy */
  smallSizeImg: string;
  /** what goes into the clip: of a photo its crop */
  imageSrc: string;
  /** the medium itself; of a photo the name under which its copies are known, too, except on iOS */
  OriginalPath: string;
  assetsPath: string;
  /** The engine has yet to cut out what is shown of the photo. */
  isCropDue?: boolean;
  /** in the list of scenes: the medium, and the sign of the theme's change before it */
  thumbPath: string;
  thumbSepImg: string;
  /** since when the theme's decoration looks as it does: its file keeps its name */
  timeStamp: number;
  /** what lies over it; of a deleted layer the place stays empty */
  layers: (SceneLayer | null)[];
  /** the places of those, from bottom to top; the first is that of the decoration */
  layerOrder: number[];
}

/** The clip as it is designed. */
export interface Clip {
  /** size of the canvas, in pixels of the window in which the clip was proposed */
  readonly mainFrame: Readonly<Size>;
  readonly lfdSize: Readonly<Size>;
  readonly orientation: Orientation;
  /** the scenes, in the order of the engine's slots */
  scenes: ClipScene[];
  /** the scene on the canvas */
  activeScene: number;
  /** It was changed since it was last made. */
  isEdited: boolean;
}

/** What fills the canvas: one scene at a time. */
export const frameId = `${FRAME_ID_PREFIX}0`;

/** What lies over a scene, by its place there. */
export const layerId = (scene: number, place: number): string => `${frameId}-elm_${scene}_${place}`;

/** The name under which the engine gets a caption's picture. */
export const imageNameOf = (scene: number, place: number): string => `${layerId(scene, place)}_InrElm.png`;

export const newLayer = (box: Rect): SceneLayer => ({
  ...box,
  rotation: 0,
  elmType: 0,
  text: '',
  textImageSrc: '',
  textImageName: '',
  fontSize: 40,
  fontBold: false,
  fontItalic: false,
  fontUnderLine: false,
  fontColor: 'rgb(0,0,0)',
  alpha: 100,
  bgColor: 'rgb(0,0,0)',
  bgAlpha: 0,
  fontFamily: 'NotoSans-Regular',
  hAlign: 'center',
  vAlign: 'middle',
});
