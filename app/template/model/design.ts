import { LANDSCAPE, REGION_OTHERS } from '../../common/model/constants';
import type { Size } from '../../common/model/geometry';
import { STRETCH_MODEL } from '../../common/model/playerTypes';
import { calculateMainFrameRect } from './canvasScale';
import { FRAME_ID_PREFIX, MAIN_FRAME_ID } from './constants';
import type { GalleryItem } from './galleryItem';
import { type FrameInfo, frameInfo, type GridLine } from './records';

/** A design as the editor knows it; the one on the screen is `templateObj`. */
export interface Design {
  /** the canvas, and on it the floating elements */
  mainFrame: FrameInfo;
  /** the regions for media, by id */
  innerFrames: Record<string, FrameInfo>;
  /** the number of the next frame: those of deleted frames are not given again */
  frameCount: number;
  /** size of the display in its own pixels */
  lfdSize: Size;
  /** `LANDSCAPE` or `PORTRAIT` */
  orientation: number;
  frameLayout: number;
  modelType: number;
  /** positions of the floating elements, the lowest first */
  mainFrmElmLayer: number[];
  /** numbers of the frames, the lowest first */
  innerFrameZOrderArr: number[];
  /** where frames of a fixed layout meet, and the edges of the canvas */
  gridLines: GridLine[];

  /** like "rgb(211,211,211)"; empty for the standard colour */
  bgColor: string;
  bgImage: string;
  canModifiedBg: boolean;
  /** background music */
  audioPath: string;
  audioFileName: string;
  /** the frame whose sound plays; the canvas for the background music */
  selAudioFrm: string;
  audioFlag: boolean;
  /** whose names and numbers the input sources have */
  inputSrcRegion: string;
  /** There is something to save. */
  isEdited: boolean;
  /** what the design is for, one of `Category` */
  selCategory: string;

  /** what a Quick Start design was made of: pictures with their measured sizes, and videos and input sources */
  imageUrls: GalleryItem[];
  imageUrlsObj: { width: number; height: number }[];
  videoIsArray: GalleryItem[];
  /** the layouts that suit it, and the one on show */
  rects: string[];
  currSelRect: number;
}

/** The size of the display that a design is for, in pixels. */
export function lfdSizeOf(orientation: number, modelType: number): Size {
  const short = modelType === STRETCH_MODEL ? 540 : 1080;
  return orientation === LANDSCAPE ? { w: 1920, h: short } : { w: short, h: 1920 };
}

/** An empty design on a canvas in the middle of the window. */
export function newDesign(orientation: number, frameLayout: number, modelType: number, window: Size): Design {
  const lfdSize = lfdSizeOf(orientation, modelType);
  const canvas = calculateMainFrameRect(lfdSize, window);
  const mainFrame = frameInfo(canvas.x, canvas.y, canvas.w, canvas.h);
  mainFrame.id = MAIN_FRAME_ID;
  mainFrame.active = true;
  return {
    mainFrame,
    innerFrames: {},
    frameCount: 0,
    lfdSize,
    orientation,
    frameLayout,
    modelType,
    mainFrmElmLayer: [],
    innerFrameZOrderArr: [],
    gridLines: [],
    bgColor: '',
    bgImage: '',
    canModifiedBg: true,
    audioPath: '',
    audioFileName: '',
    selAudioFrm: '',
    audioFlag: true,
    inputSrcRegion: REGION_OTHERS,
    isEdited: false,
    selCategory: '',
    imageUrls: [],
    imageUrlsObj: [],
    videoIsArray: [],
    rects: [],
    currSelRect: 0,
  };
}

/** Lays a frame on top of the others; it gets its id here. */
export function addInnerFrame(design: Design, frame: FrameInfo): void {
  frame.id = `${FRAME_ID_PREFIX}${design.frameCount}`;
  design.innerFrames[frame.id] = frame;
  design.innerFrameZOrderArr.push(design.frameCount);
  design.frameCount++;
}
