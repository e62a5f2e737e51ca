import type { Rect, Size } from '../../../../base/model/geometry';
import { type ModelType, STRETCH_MODEL } from '../../../../base/model/playerTypes';
import { W_6tn9n_H, W_EQ_H, W_GT_H, W_LT_H } from '../constants';
import { isImgOrGroup, shapeOf } from '../elementKinds';
import type { ElementInfo, FrameInfo, ReadonlyElement } from '../records';

const isOnItsSide = ({ rotation }: ReadonlyElement) => rotation === 90 || rotation === 270;

/** A frame's size as its picture sees it: one that lies on its side sees width and height exchanged. */
const seenBy = (element: ReadonlyElement, { w, h }: Size): Size =>
  isOnItsSide(element) ? { w: h, h: w } : { w, h };

/** Gives content that nobody could measure a size of its own. */
export function setSizeIfUnknown(frame: Size, element: ElementInfo, modelType: ModelType): void {
  if (element.orgW && element.orgH) return;
  element.orgW = frame.w;
  element.orgH = Math.round(frame.w / 1.778) * (modelType === STRETCH_MODEL ? 2 : 1);
}

/** Sizes a picture so that it just covers its frame, and centres it; the user's own shift stays. */
function fill(frame: Size, element: ElementInfo): void {
  const { w, h } = seenBy(element, frame);
  const scale = Math.max(w / element.orgW, h / element.orgH);
  element.w = scale * element.orgW;
  element.h = scale * element.orgH;
  const beyond = { w: -Math.trunc((element.w - w) / 2) + 0, h: -Math.trunc((element.h - h) / 2) + 0 };
  const [x, y] = isOnItsSide(element) ? [beyond.h, beyond.w] : [beyond.w, beyond.h];
  element.xOffset += x - element.initXOffset;
  element.yOffset += y - element.initYOffset;
  element.initXOffset = x;
  element.initYOffset = y;
}

/** The box of a picture as its frame shows it: turned by quarters, and zoomed about its middle. */
export function seenBox(element: ReadonlyElement): Rect {
  const { scale, xOffset, yOffset } = element;
  const { w, h } = seenBy(element, element);
  return {
    x: xOffset - (w * (scale - 1)) / 2,
    y: yOffset - (h * (scale - 1)) / 2,
    w: w * scale,
    h: h * scale,
  };
}

/** Keeps a shifted and zoomed picture over the whole of its frame. */
export function keepOverFrame(frame: Size, element: ElementInfo): void {
  const { w, h } = seenBy(element, element);
  element.xOffset = limited(element.xOffset, w, element.scale, frame.w);
  element.yOffset = limited(element.yOffset, h, element.scale, frame.h);
}

/** The offset of a picture that is zoomed about its centre, so that no edge comes inside the frame. */
function limited(offset: number, size: number, scale: number, frame: number): number {
  const growth = (size * scale - size) / 2;
  if (offset - growth + size * scale < frame) return Math.floor(frame - size - growth);
  return Math.min(offset, growth);
}

/** Fits a picture into a frame; other content stays as it is. */
export function setImageElmAspectFillByDefault(
  frame: FrameInfo,
  element: ElementInfo,
  modelType: ModelType,
): void {
  setSizeIfUnknown(frame, element, modelType);
  if (!isImgOrGroup(element.elementType)) return;
  fill(frame, element);
  keepOverFrame(frame, element);
}

/** Fits all pictures of a frame. */
export function aspectFillAllElementOfFrame(frame: FrameInfo, modelType: ModelType): void {
  for (const element of frame.element) setImageElmAspectFillByDefault(frame, element, modelType);
}

/** Fits the picture that fills a shape. The picture's own size stands with the shape's details. */
export function aspectFillShape(shape: ElementInfo): void {
  const picture = { ...shape, rotation: 0 };
  fill(shape, picture);
  keepOverFrame(shape, picture);
  const { w, h, xOffset, yOffset, initXOffset, initYOffset } = picture;
  Object.assign(shape, { xOffset, yOffset, initXOffset, initYOffset });
  Object.assign(shapeOf(shape), { w, h });
}

/** Where a video or an input source stands in its frame: whole, in the middle. */
export function fittedInto(frame: Size, { orgW, orgH }: Pick<ElementInfo, 'orgW' | 'orgH'>): Rect {
  const scale = Math.min(frame.w / orgW, frame.h / orgH);
  const [w, h] = [Math.round(scale * orgW), Math.round(scale * orgH)];
  return { x: Math.trunc((frame.w - w) / 2), y: Math.trunc((frame.h - h) / 2), w, h };
}

/** The visible part of a picture by its edges, in the pixels of its file. */
export interface CropCoord {
  l: number;
  t: number;
  r: number;
  b: number;
}

/** How far the visible part lies from the middle of the picture, as the unturned picture sees it. */
function shiftOf({ rotation, xOffset, yOffset, initXOffset, initYOffset }: ElementInfo): [number, number] {
  const [x, y] = [xOffset - initXOffset, yOffset - initYOffset];
  if (rotation === 90) return [-y, x];
  if (rotation === 180) return [x, y];
  if (rotation === 270) return [y, -x];
  return [-x, -y];
}

/** The other way round: the shift in the frame for one in the picture. */
function offsetOf(rotation: number, [x, y]: [number, number]): [number, number] {
  if (rotation === 90) return [y, -x];
  if (rotation === 180) return [x, y];
  if (rotation === 270) return [-y, x];
  return [-x, -y];
}

/** What of a picture can be seen in its frame. */
export function getImgElmCropCoord(element: ElementInfo, frame: Size): CropCoord {
  const { w, h, scale, orgW, orgH } = element;
  const seen = seenBy(element, frame);
  const [x, y] = shiftOf(element);
  const left = (w * scale - seen.w) / 2 + x;
  const top = (h * scale - seen.h) / 2 + y;
  const [across, down] = [orgW / w / scale, orgH / h / scale];
  return {
    l: Math.max(left * across, 0),
    t: Math.max(top * down, 0),
    r: Math.min((left + seen.w) * across, orgW),
    b: Math.min((top + seen.h) * down, orgH),
  };
}

/** Puts a picture so that its frame shows the given part; its zoom and rotation are set already. */
export function setElmOffsetFrmCropCoord(element: ElementInfo, frame: Size, { l, t }: CropCoord): void {
  fill(frame, element);
  element.x = 0;
  element.y = 0;
  const { w, h, scale, orgW, orgH, rotation } = element;
  const seen = seenBy(element, frame);
  const shift: [number, number] = [
    (l * scale * w) / orgW - (w * scale - seen.w) / 2,
    (t * scale * h) / orgH - (h * scale - seen.h) / 2,
  ];
  const [x, y] = offsetOf(rotation, shift);
  element.xOffset = x + element.initXOffset;
  element.yOffset = y + element.initYOffset;
}

const shapeClassOf = ({ width, height }: { width: number; height: number }): number => {
  if (width === height) return W_EQ_H;
  return width > height ? W_GT_H : W_LT_H;
};

/**
 * Which picture goes into which frame: each frame takes the first one of its own shape. When a frame finds none, the
 * pictures that are left fill up, and those without a frame follow. Pictures of one shape keep their order.
 */
export function getImageSequence(
  frames: { type: number }[],
  pictures: { width: number; height: number }[],
): (number | undefined)[] {
  const shapes = pictures.map(shapeClassOf);
  const takeFirst = (from: number[], shape?: number) => {
    const place = from.findIndex((index) => shapes[index] === shape);
    return place < 0 ? undefined : from.splice(place, 1)[0];
  };
  const left = [...pictures.keys()];
  const matches = frames.map(({ type }) => takeFirst(left, type === W_6tn9n_H ? W_GT_H : type));
  if (!matches.includes(undefined)) return matches;
  const shapesShown = matches.map((index) => shapes[index ?? left.shift() ?? -1]);
  const all = [...pictures.keys()];
  return [...shapesShown.map((shape) => takeFirst(all, shape)), ...all];
}

/** Frames that a gesture resizes, and how their pictures sat in them when it began. */
export type Fits = {
  frame: FrameInfo;
  pictures: Pick<ElementInfo, 'w' | 'h' | 'xOffset' | 'yOffset' | 'initXOffset' | 'initYOffset'>[];
}[];

export function fitsOf(frames: FrameInfo[]): Fits {
  return frames.map((frame) => ({
    frame,
    pictures: frame.element.map(({ w, h, xOffset, yOffset, initXOffset, initYOffset }) => ({
      w,
      h,
      xOffset,
      yOffset,
      initXOffset,
      initYOffset,
    })),
  }));
}

/** Fits the pictures of frames that change their sizes, always from their first fit, so that no cut-out gets lost. */
export function refit(fits: Fits, modelType: ModelType): void {
  for (const { frame, pictures } of fits) {
    for (const [index, element] of frame.element.entries()) Object.assign(element, pictures[index]);
    aspectFillAllElementOfFrame(frame, modelType);
  }
}
