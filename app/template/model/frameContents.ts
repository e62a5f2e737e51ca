import { PORTRAIT } from '../../common/model/constants';
import { getParseIntInDec } from '../../common/model/numbers';
import { INPUT_SOURCE, MAIN_FRAME_ID, VIDEO } from './constants';
import { framesInOrder } from './counts';
import type { Design, ReadonlyDesign } from './design';
import { reorderZIndexBlkFrames } from './frameOrder';
import { refusalToSwap } from './overlapRules';
import type { ElementInfo, FrameInfo, ReadonlyFrame } from './records';
import { type Refusal, when } from './refusals';

const hasSound = ({ element: [first] }: ReadonlyFrame) =>
  first?.elementType === VIDEO || first?.elementType === INPUT_SOURCE;

/** The frame whose sound plays when the present one falls silent: the background music, or else a video or source. */
export function getOtherAudiofrms(design: ReadonlyDesign): string {
  if (design.audioFileName) return MAIN_FRAME_ID;
  return Object.values(design.innerFrames).find(hasSound)?.id ?? '';
}

/** Brings sound, play time and layer of a frame in line with what it holds now. */
export function resetValuesForFrame(design: Design, frame: FrameInfo): void {
  if (design.selAudioFrm === frame.id && !hasSound(frame)) design.selAudioFrm = getOtherAudiofrms(design);
  const isVideo = frame.element[0]?.elementType === VIDEO;
  const playTimes = frame.element.map((element) => getParseIntInDec(element?.duration) || 0);
  frame.duration = isVideo ? playTimes.reduce((sum, time) => sum + time, 0) : 5;
  reorderZIndexBlkFrames(design);
}

/** Empties a frame; one of a blank canvas stays until it is deleted. */
export function removeAllElmFromFrame(design: Design, frame: FrameInfo): void {
  frame.element = [];
  frame.transitionEffect = 'None';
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

/** Puts an element in the place of another, such as the one that a slideshow shows. */
export function replaceCurrElmOfFrame(
  design: Design,
  frame: FrameInfo,
  position: number,
  element: ElementInfo,
): void {
  frame.element[position] = element;
  resetValuesForFrame(design, frame);
}

/** The number of the input source that a frame shows; -1 without one. */
export function getActiveFrameSrcID({ element: [first] }: ReadonlyFrame): number {
  return first?.elementType === INPUT_SOURCE ? getParseIntInDec(first.OriginalPath) : -1;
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

/** Exchanges what two frames show; the sound goes with its medium. */
export function swapFramesData(design: Design, one: FrameInfo, other: FrameInfo): Refusal | undefined {
  const refusal = refusalToSwap(design, one, other);
  if (refusal) return refusal;
  const contentOf = ({ element, transitionEffect, duration }: FrameInfo) => ({
    element,
    transitionEffect,
    duration,
  });
  const content = contentOf(one);
  Object.assign(one, contentOf(other));
  Object.assign(other, content);
  if (design.selAudioFrm === one.id) design.selAudioFrm = other.id;
  else if (design.selAudioFrm === other.id) design.selAudioFrm = one.id;
  return undefined;
}

/**
 * Switches off all slideshow transitions, which displays in portrait can't play beside an input source. Answers what
 * to tell the user when there were any.
 */
export function switchOffTransitions(design: Design): Refusal | undefined {
  if (design.orientation !== PORTRAIT) return undefined;
  const moving = framesInOrder(design).filter(
    ({ transitionEffect }) => transitionEffect.toLowerCase() !== 'none',
  );
  for (const frame of moving) frame.transitionEffect = 'None';
  return when(moving.length > 0, {
    messages: ['PDX_SID_INPUT_SOURCE_SLIDESHOW_NOT_SUPPORTED_PORTRAIT'],
  });
}
