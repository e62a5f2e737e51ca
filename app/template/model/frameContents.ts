import { getParseIntInDec } from '../../common/model/numbers';
import { INPUT_SOURCE, VIDEO } from './constants';
import type { Design } from './design';
import { reorderZIndexBlkFrames } from './frameOrder';
import { type ElementInfo, type FrameInfo, getActiveElement } from './records';

const hasSound = ({ element: [first] }: FrameInfo) =>
  first?.elementType === VIDEO || first?.elementType === INPUT_SOURCE;

/** The frame whose sound plays when the present one falls silent: the background music, or else a video or source. */
export function getOtherAudiofrms(design: Design): string {
  if (design.audioFileName) return design.mainFrame.id;
  return Object.values(design.innerFrames).find(hasSound)?.id ?? '';
}

/** Brings sound, play time and layer of a frame in line with what it holds now. */
export function resetValuesForFrame(design: Design, frame: FrameInfo): void {
  if (design.selAudioFrm === frame.id && !hasSound(frame)) design.selAudioFrm = getOtherAudiofrms(design);
  const isVideo = frame.element[0]?.elementType === VIDEO;
  const playTimes = frame.element.map((element) => getParseIntInDec(element?.duration) || 0);
  frame.duration = isVideo ? playTimes.reduce((sum, time) => sum + time, 0) : 5;
  reorderZIndexBlkFrames(design);
  design.isEdited = true;
}

/** Empties a frame; one of a blank canvas stays until it is deleted. */
export function removeAllElmFromFrame(design: Design, frame: FrameInfo): void {
  frame.element = [];
  frame.activeEleIndex = 0;
  frame.transitionEffect = 'None';
  frame.scale = 1;
  frame.rotation = 0;
  delete frame.table;
  resetValuesForFrame(design, frame);
  frame.duration = 0;
}

/** Makes an element all that a frame holds. */
export function replaceAllFrameContent(design: Design, frame: FrameInfo, element: ElementInfo): void {
  removeAllElmFromFrame(design, frame);
  frame.element = [element];
  resetValuesForFrame(design, frame);
}

/** Puts an element in the place of the one on show. */
export function replaceCurrElmOfFrame(design: Design, frame: FrameInfo, element: ElementInfo): void {
  frame.element[frame.activeEleIndex] = element;
  resetValuesForFrame(design, frame);
}

/** The number of the input source that a frame shows; -1 without one. */
export function getActiveFrameSrcID(frame: FrameInfo): number {
  const element = getActiveElement(frame);
  return element?.elementType === INPUT_SOURCE ? getParseIntInDec(element.OriginalPath) : -1;
}

/** Closes the gaps of one pixel that frames of a layout get when they are scaled to the canvas. */
export function adjustFrameRects(design: Design): void {
  const frames = Object.values(design.innerFrames);
  const { w, h } = design.mainFrame;
  const xs = new Set([0, w, ...frames.map(({ x }) => x)]);
  const ys = new Set([0, h, ...frames.map(({ y }) => y)]);
  const correction = (end: number, edges: Set<number>) => {
    if (edges.has(end)) return 0;
    if (edges.has(end + 1)) return 1;
    return edges.has(end - 1) ? -1 : 0;
  };
  for (const frame of frames) {
    frame.w += correction(frame.x + frame.w, xs);
    frame.h += correction(frame.y + frame.h, ys);
  }
}
