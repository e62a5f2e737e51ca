import { widgetInfo } from '../../common/model/constants';
import { AUDIO, IMAGE, INPUT_SOURCE, PDF, PPT, VIDEO } from './constants';

/** The kinds of media that can be dropped into a design, and the types of the elements that show them. */
const elementTypes = {
  image: IMAGE,
  video: VIDEO,
  inputsource: INPUT_SOURCE,
  audio: AUDIO,
  office: PPT,
  pdf: PDF,
  web: widgetInfo.WEB,
  mediarss: widgetInfo.MEDIARSS,
} as const;

/** A medium that was chosen in the phone's gallery or in one of the editor's menus. */
export interface GalleryItem {
  type: keyof typeof elementTypes;
  /** the picture that stands for it: itself, a video's first picture, or a source's icon */
  imgPath: string;
  thumbPath: string;
  /** its file, or the number of an input source */
  orgImgPath: string | number;
  fileName: string;
  /** size of the file's content in pixels; 0 when nobody knows */
  orgW: number;
  orgH: number;
  /** seconds */
  duration: number;
  /** size of the picture at `imgPath` */
  imgPathOrgW: number;
  imgPathOrgH: number;
}

/** One that a frame can show: sound has no place on the canvas. */
export interface FrameItem extends GalleryItem {
  type: Exclude<GalleryItem['type'], 'audio'>;
}

export function getElementType<Type extends GalleryItem['type']>(type: Type): (typeof elementTypes)[Type] {
  return elementTypes[type];
}
