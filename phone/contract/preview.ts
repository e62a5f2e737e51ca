/*
 * The record of a design that the editor hands to the phone's preview player as JSON. Places and sizes are pixels of the
 * display, durations seconds, turns degrees. A number that the editor doesn't know is null.
 */

export const mainFrameId = 'tplFrameId_Main';

/** Colours are written as "255;0;255". */
type Color = string;

interface Rectangle {
  PositionX: number;
  PositionY: number;
  Width: number;
  Height: number;
}

interface Timed {
  Rotation: number;
  Duration: number;
  /** "00:00:05.00": since when it has been shown, among its kind in its frame */
  Start: string;
}

type Element<Type extends number> = { type: Type } & Rectangle & Timed;

/** A caption's picture, as base64. */
export interface PreviewLinkedText extends Element<21> {
  TextValue: string;
  FilePath: string;
}

export interface PreviewImage extends Element<18 | 20> {
  Opacity: number;
  FilePath: string;
  /** Edges of what is seen, in a grid as large as `reducedSize` of the picture. */
  ClipLeft: number;
  ClipRight: number;
  ClipBottom: number;
  ClipTop: number;
  /** Those of type 20 come twice: as pictures and then as texts. */
  textElementArr: (PreviewLinkedText | PreviewText)[];
}

export interface PreviewVideo extends Element<24> {
  FilePath: string;
}

/** A TV input, an office document or a PDF file. */
export interface PreviewSource extends Element<19 | 36 | 39> {
  /** the input's code, or the document */
  FilePath: string;
  InputSourceType: string;
}

export interface PreviewWeb extends Element<51> {
  WebURL: string;
}

export interface PreviewMediaRss extends Rectangle {
  type: 50;
  FrameId: string;
  /** minutes */
  MediaRssReloadDuration: number;
  MediaRSS_URL: string;
  /** 0: as large as there is room, 1: as large as it is */
  MediaRSSFillInType: number;
}

/** A sticker, a handwriting, an ornament or a shape. */
export interface PreviewPicture extends Element<22 | 27 | 34 | 500> {
  TextLen: number;
  /** base64 for a shape and a sticker with texts, else a path */
  FilePath: string;
}

/** A text in markup: characters that mean something there are escaped, lines end in "<br>". */
export interface PreviewText extends Element<20 | 21> {
  TextValue: string;
  TextColor: Color;
  FillColor: Color;
  TextHTML: string;
  TextFontName: string;
  /** 0 left, 1 in the middle, 2 right */
  TextHAlign: number;
  /** 0 at the top, 1 in the middle, 2 at the bottom */
  TextVAlign: number;
  TextItalic: boolean;
  TextBold: boolean;
  TextUnderLine: boolean;
  /** Opacities go from 0 to 100. */
  FillOpacity: number;
  alpha: number;
  /** where a sliding text comes from: 1 left, 2 right, 3 above, 4 below; 0 for a still one */
  TextDirection: number;
  TextSpeed: number;
  TextFontSize: number;
  /** its picture as base64, without outline and shadow; empty for a sliding text */
  textImageSrc: string;
  FilePath: string;
  StrokeColor: Color;
  StrokeOpacity: number;
  StrokeDepth: number;
  ShadowColor: Color;
  ShadowOpacity: number;
  ShadowDepth: number;
  ShadowDirection: number;
  IsDownloadedFont?: boolean;
  IsStrokeApplied: boolean;
  IsShadowApplied: boolean;
}

export interface PreviewDigitalClock extends Element<56> {
  TextFontSize: number;
  FillOpacity: number;
  /** the phone's time zone; missing where none has its offset */
  DigitalClockGMT?: string;
  TimeFormat: number;
  /** an `index` of `digitalClockLanguage` */
  DisplayLanguage: number;
  DigitalClockDaylight: number;
  TextColor: Color;
  FillColor: Color;
  TextFontName: string;
  TextHAlign: number;
  TextVAlign: number;
}

export interface PreviewAnalogClock extends Element<57 | 58 | 59 | 60 | 61> {
  AnalogClockGMT?: string;
  AnalogClockDaylight: number;
  /** pictures, by their addresses seen from the editor's page */
  iconsList: {
    bg: string;
    ClockBackImage: string;
    ClockHourImage: string;
    ClockMinuteImage: string;
    ClockSecondImage: string;
  };
  FilePath: string;
}

export interface PreviewWeather extends Element<53 | 54 | 55> {
  WeatherType: number;
  Unit: number;
  LocationKey: number;
  Date: number;
  Refresh: number;
  Background: number;
  Opacity: number;
  LanguageCode: string;
  FilePath: string;
}

export interface PreviewRss extends Element<52> {
  FillOpacity: number;
  TextDirection: number;
  TextSpeed: number;
  titleTextFontSize: number;
  pubDateTextFontSize: number;
  descriptionTextFontSize: number;
  /** minutes */
  RssReloadDuration: number;
  FilePath: string;
  RSS_URL: string;
  /** seconds that each item shows; 0 for a sliding ticker */
  DISPLAY_CYCLE: number;
  FillColor: Color;
  TextFontName: string;
  titleTextColor: Color;
  titleTextHAlign: number;
  pubDateTextColor: Color;
  pubDateTextHAlign: number;
  descriptionTextColor: Color;
  descriptionTextHAlign: number;
  /** 0: titles, 1: with dates, 2: with descriptions, 3: with both */
  NewsDisplayOption: number;
}

/** Texts and stickers as markup, as large as its `Width` and `Height`. */
export interface PreviewLayer extends Rectangle {
  TextStickerLayerHtml: string;
  type: 'Text_Sticker_Layer';
  fileType: 'MainFrame' | 'InnerFrame';
  /** rules that declare the fonts */
  fontListHtml: string;
}

export type PreviewElement =
  | PreviewImage
  | PreviewVideo
  | PreviewSource
  | PreviewWeb
  | PreviewMediaRss
  | PreviewPicture
  | PreviewText
  | PreviewDigitalClock
  | PreviewAnalogClock
  | PreviewWeather
  | PreviewRss
  | PreviewLayer;

export interface PreviewFrame extends Rectangle {
  frameId: string;
  elementArr: PreviewElement[];
  /** the cells of a menu */
  tableElmArr: PreviewText[];
  Rotation: number;
  /** a code of `transitionCodes` */
  transitionEffect: number;
}

export interface PreviewRecord {
  DisplayWidth: number;
  DisplayHeight: number;
  orientation: number;
  frameLayout: number;
  BGImageFilePath: string;
  BGColor: Color;
  /** what lies above the frames */
  mainFrame: PreviewFrame & { x: 0; y: 0; w: number; h: number };
  /** those of a menu's texts may come last, under the id of the main frame */
  innerFrameArr: PreviewFrame[];
  audioPath: string;
  audioFileName: string;
  /** the frame whose sound plays; that of the main frame is the music */
  selAudioFrm: string;
  audioFlag: boolean;
}

/** How the pictures of a frame change, by the names that designs hold. */
export const transitionCodes = {
  None: 109,
  Cut_Black_Fade: 111,
  ShortFade_East: 112,
  ShortFade_West: 113,
  ShortFade_North: 114,
  ShortFade_South: 115,
  Wipe_East: 116,
  Wipe_West: 117,
  Wipe_North: 118,
  Wipe_South: 119,
  Curtain: 120,
  Quadrant: 121,
  Zoom_up: 122,
  Swiss: 123,
  Uncover: 124,
} as const;

/**
 * The size to which the preview reduces a picture before it cuts it: in a box of 1000 x 1000 pixels on iOS, else of
 * 960 x 540. Only the longer side counts.
 */
export function reducedSize(size: { w: number; h: number }, isIOS: boolean): { w: number; h: number } {
  const box = isIOS ? { w: 1000, h: 1000 } : { w: 960, h: 540 };
  if (size.w < box.w && size.h < box.h) return size;
  const ratio = size.w / size.h;
  return size.w > size.h
    ? { w: box.w, h: Math.trunc(box.w / ratio) }
    : { w: Math.trunc(box.h * ratio), h: box.h };
}
