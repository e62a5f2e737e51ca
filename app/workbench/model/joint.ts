import type { Point, Size } from '../../../base/model/geometry';
import { MIN_HW_MAIN_FRM_ELM } from './constants';
import { asFarAsPossible, type Resize, resized, sizeAt } from './resizing';
import { outlineOf, put, type Target } from './targets';

/* What one finger does to several things. Each is reckoned from where it began, so that it finds back to the others. */

/** As much of a way as keeps a stretch within a length; one that already leaves it goes no farther. */
const limited = (way: number, start: number, end: number, length: number) =>
  Math.max(Math.min(0, -start), Math.min(way, Math.max(0, length - end)));

/** Moves things by the way that a finger has gone, each as far as the canvas reaches. */
export function moveAll(targets: Target[], way: Point, canvas: Size): void {
  for (const target of targets) {
    const { x, y, w, h } = outlineOf(target);
    put(target, {
      x: target.start.x + limited(way.x, x, x + w, canvas.w),
      y: target.start.y + limited(way.y, y, y + h, canvas.h),
    });
  }
}

/**
 * Gives things the share of their size that a finger gives the held one. What lies opposite the handle stays where it
 * is, in each one's own axes; what can't follow goes as far as it can.
 */
export function resizeAll(
  { target, handle, grip }: Resize,
  targets: Target[],
  to: Point,
  canvas: Size,
): void {
  const held = target.start;
  const dragged = sizeAt(held, handle, { x: to.x + grip.x, y: to.y + grip.y });
  const largeEnough = (size: Size) => (Math.min(size.w, size.h) < MIN_HW_MAIN_FRM_ELM ? undefined : size);
  const { w, h } = asFarAsPossible(held, dragged, largeEnough) ?? held;
  for (const one of targets) {
    const wanted = { w: (one.start.w * w) / held.w, h: (one.start.h * h) / held.h };
    put(one, asFarAsPossible(one.start, wanted, (size) => resized(one, handle, size, canvas)) ?? {});
  }
}

/** Turns things by as much as the held one has turned. */
export function turnAlong({ place, start }: Target, others: Target[]): void {
  const degrees = Math.round(place.rotation - start.rotation);
  for (const other of others) {
    const { rotation } = other.start;
    put(other, { rotation: degrees === 0 ? rotation : (rotation + degrees + 720) % 360 });
  }
}
