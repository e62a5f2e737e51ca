import {
  createBoundingRectangle,
  doTransformation,
  getCenter,
  isElmInsideMainFrame,
  type Point,
  type Size,
  type TurnedRect,
} from '../../../../base/model/geometry';
import { MAGNET_RANGE_FOR_RESIZE, MIN_HW_MAIN_FRM_ELM } from '../constants';
import type { ReadonlyDesign } from '../design';
import { getMagnetPriorityForCPIndex, loadMagnetPointMap, type MagnetEffect } from './magnetMap';
import { findMagnetPointForObj, type MagnetPoint, resizeObjAccToMagnetPointsOnTouchEnd } from './snapping';

/** A resize handle; they count clockwise from the upper left corner. */
export type Handle = 0 | 1 | 2 | 3 | 4 | 5 | 6 | 7;

/** The sides that a handle moves: -1 the left or upper one, 1 the right or lower one. */
const sidesOf: Record<Handle, [across: number, down: number]> = {
  0: [-1, -1],
  1: [0, -1],
  2: [1, -1],
  3: [1, 0],
  4: [1, 1],
  5: [0, 1],
  6: [-1, 1],
  7: [-1, 0],
};

/** A point of a turned rectangle: -1 is its left or upper side, 0 the middle, 1 the right or lower side. */
function pointOf(rect: TurnedRect, across: number, down: number): Point {
  const center = getCenter(rect);
  const upright = { x: center.x + (across * rect.w) / 2, y: center.y + (down * rect.h) / 2 };
  return doTransformation(center, upright, rect.rotation);
}

/**
 * A rectangle whose handle was dragged to a point. What lies opposite stays where it is; corners keep the form, edges
 * change one side. Nothing when it would be too small or leave the canvas.
 *
 *      0───1───2
 *      7       3
 *      6───5───4
 */
export function resized(rect: TurnedRect, handle: Handle, to: Point, canvas: Size): TurnedRect | undefined {
  const [across, down] = sidesOf[handle];
  const fixed = pointOf(rect, -across, -down);
  const seen = doTransformation(fixed, to, -rect.rotation);
  const [right, below] = [(seen.x - fixed.x) * across, (seen.y - fixed.y) * down];
  let { w, h } = rect;
  if (across && down) {
    const scale = (right * w + below * h) / (w * w + h * h);
    [w, h] = [w * scale, h * scale];
  } else if (across) w = right;
  else h = below;
  if (Math.min(w, h) < MIN_HW_MAIN_FRM_ELM) return undefined;
  const center = doTransformation(
    fixed,
    { x: fixed.x + (across * w) / 2, y: fixed.y + (down * h) / 2 },
    rect.rotation,
  );
  const result = { x: center.x - w / 2, y: center.y - h / 2, w, h, rotation: rect.rotation };
  return isElmInsideMainFrame(result, canvas) ? result : undefined;
}

/** Something that a finger resizes by a handle. Points are pixels of the canvas. */
export interface Resize {
  resized: TurnedRect;
  start: TurnedRect;
  handle: Handle;
  /** from the finger to the handle's own point */
  grip: Point;
  magnets: MagnetEffect;
  snap: MagnetPoint;
}

export function beginResize(
  design: ReadonlyDesign,
  record: TurnedRect,
  handle: Handle,
  finger: Point,
): Resize {
  const { x, y, w, h, rotation } = record;
  const point = pointOf(record, ...sidesOf[handle]);
  return {
    resized: record,
    start: { x, y, w, h, rotation },
    handle,
    grip: { x: point.x - finger.x, y: point.y - finger.y },
    magnets: loadMagnetPointMap(design, [record]),
    snap: {},
  };
}

/** Resizes it as far as that is possible; answers where guide lines show. It snaps when the finger is lifted. */
export function resizeTo(resize: Resize, finger: Point, canvas: Size): MagnetPoint {
  const { start, handle, grip, magnets } = resize;
  const rect = resized(start, handle, { x: finger.x + grip.x, y: finger.y + grip.y }, canvas);
  if (!rect) return resize.snap;
  Object.assign(resize.resized, rect);
  resize.snap = findMagnetPointForObj(
    magnets,
    createBoundingRectangle(rect),
    MAGNET_RANGE_FOR_RESIZE,
    getMagnetPriorityForCPIndex(handle),
  );
  return resize.snap;
}

export function endResize(resize: Resize, canvas: Size): void {
  resizeObjAccToMagnetPointsOnTouchEnd(resize.snap, resize.resized, canvas);
}
