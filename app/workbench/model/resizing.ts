import {
  createBoundingRectangle,
  doTransformation,
  getCenter,
  inaccuracy,
  type Point,
  type Size,
  type TurnedRect,
} from '../../../base/model/geometry';
import { MAGNET_RANGE_FOR_RESIZE, MIN_HW_MAIN_FRM_ELM } from './constants';
import { getMagnetPriorityForCPIndex, type MagnetEffect, noMagnets } from './magnets';
import { findMagnetPointForObj, type MagnetPoint, resizeObjAccToMagnetPointsOnTouchEnd } from './snapping';
import { fitsAt, put, type Target } from './targets';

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
function pointOf(rect: Readonly<TurnedRect>, across: number, down: number): Point {
  const center = getCenter(rect);
  const upright = { x: center.x + (across * rect.w) / 2, y: center.y + (down * rect.h) / 2 };
  return doTransformation(center, upright, rect.rotation);
}

/**
 * The size of a rectangle whose handle was dragged to a point, reckoned from what lies opposite: corners keep the form,
 * edges change one side.
 *
 *      0───1───2
 *      7       3
 *      6───5───4
 */
export function sizeAt(rect: Readonly<TurnedRect>, handle: Handle, to: Point): Size {
  const [across, down] = sidesOf[handle];
  const { w, h, rotation } = rect;
  const fixed = pointOf(rect, -across, -down);
  const seen = doTransformation(fixed, to, -rotation);
  const [right, below] = [(seen.x - fixed.x) * across, (seen.y - fixed.y) * down];
  if (!down) return { w: right, h };
  if (!across) return { w, h: below };
  const scale = (right * w + below * h) / (w * w + h * h);
  return { w: w * scale, h: h * scale };
}

/**
 * The place of a thing with another size, which it gets by a handle: what lies opposite stays where it is. Nothing when
 * it would be too small or leave the canvas.
 */
export function resized(
  target: Target,
  handle: Handle,
  { w, h }: Size,
  canvas: Size,
): TurnedRect | undefined {
  if (Math.min(w, h) < MIN_HW_MAIN_FRM_ELM) return undefined;
  const rect = target.start;
  // Back at the start it is exactly as before.
  if (Math.hypot(w - rect.w, h - rect.h) < inaccuracy) return { ...rect };
  const { rotation } = rect;
  const [across, down] = sidesOf[handle];
  const fixed = pointOf(rect, -across, -down);
  const upright = { x: fixed.x + (across * w) / 2, y: fixed.y + (down * h) / 2 };
  const center = doTransformation(fixed, upright, rotation);
  const result = { x: center.x - w / 2, y: center.y - h / 2, w, h, rotation };
  return fitsAt(target, result, canvas) ? result : undefined;
}

/** Something that a finger resizes by a handle. Points are pixels of the canvas. */
export interface Resize {
  target: Target;
  handle: Handle;
  /** from the finger to the handle's own point */
  grip: Point;
  magnets: MagnetEffect;
  snap: MagnetPoint;
}

export function beginResize(target: Target, handle: Handle, finger: Point, magnets = noMagnets): Resize {
  const point = pointOf(target.start, ...sidesOf[handle]);
  const grip = { x: point.x - finger.x, y: point.y - finger.y };
  return { target, handle, grip, magnets, snap: {} };
}

/**
 * What can be made with a size, or with the last one on the way there that is possible: a quick finger leaps over the
 * limits.
 */
export function asFarAsPossible<Made>(
  from: Size,
  to: Size,
  make: (size: Size) => Made | undefined,
): Made | undefined {
  let made = make(to);
  if (made) return made;
  let share = 0;
  // So near that no pixel is lost when sides become whole numbers.
  for (let step = 1 / 2; step > 1e-12; step /= 2) {
    const further = share + step;
    const size = { w: from.w + further * (to.w - from.w), h: from.h + further * (to.h - from.h) };
    const next = make(size);
    if (!next) continue;
    made = next;
    share = further;
  }
  return made;
}

/** Resizes it as far as that is possible; answers where guide lines show. It snaps when the finger is lifted. */
export function resizeTo(resize: Resize, finger: Point, canvas: Size): MagnetPoint {
  const { target, handle, grip, magnets } = resize;
  const wanted = sizeAt(target.start, handle, { x: finger.x + grip.x, y: finger.y + grip.y });
  const place = asFarAsPossible(target.start, wanted, (size) => resized(target, handle, size, canvas));
  if (!place) return resize.snap;
  put(target, place);
  resize.snap = findMagnetPointForObj(
    magnets,
    createBoundingRectangle(place),
    MAGNET_RANGE_FOR_RESIZE,
    getMagnetPriorityForCPIndex(handle),
  );
  return resize.snap;
}

export function endResize({ snap, target }: Resize, canvas: Size): void {
  const place = { ...target.place };
  resizeObjAccToMagnetPointsOnTouchEnd(snap, place, canvas);
  put(target, place);
}
