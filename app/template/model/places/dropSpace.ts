import { isPointInsideRect, type Point, type Rect } from '../../../../base/model/geometry';
import { HANDWRITING, TEXT } from '../constants';
import type { ReadonlyDesign } from '../design';
import { findEmptyRects } from './emptyArea';

/** A free place isn't used when it is lower or narrower than so many pixels of the display. */
const leastSide = 100;

const fits = (free: Rect, { w, h }: Rect) => free.w >= w && free.h >= h;

/** Of the places around the drop point the first one; a later one that fits, or else suits the kind better, replaces it. */
function choose(places: Rect[], wanted: Rect, type: number): Rect | undefined {
  const [first, ...others] = places;
  const fitting = others.find((place) => fits(place, wanted));
  if (!first || fitting) return fitting;
  const squareness = ({ w, h }: Rect) => Math.abs(1 - w / h);
  return others.reduce((best, place) => {
    const isBetter =
      type === TEXT
        ? (place.w > best.w && place.h > best.h) || place.w * place.h > best.w * best.h
        : squareness(place) < squareness(best);
    return isBetter ? place : best;
  }, first);
}

/** Moves a stretch into another that is long enough. */
function into(start: number, length: number, free: number, freeLength: number): number {
  return Math.max(free, Math.min(start, free + freeLength - length));
}

/** Cuts a free place to the wanted size; the wanted place stays, in each direction in which it is free. */
export function trimmed(wanted: Rect, free: Rect): Rect {
  const cut = (start: number, length: number, from: number, space: number): [number, number] => {
    if (space <= length) return [from, space];
    const isFree = from <= start && start + length <= from + space;
    return [isFree ? start : from, length];
  };
  const [x, w] = cut(wanted.x, wanted.w, free.x, free.w);
  const [y, h] = cut(wanted.y, wanted.h, free.y, free.h);
  return { x, y, w, h };
}

/**
 * Finds room for a new item around the point where it was dropped: the wanted rectangle, moved where something lies
 * in its way, or what is free when that is smaller. Nothing when there is no usable room.
 */
export function getRectAtDropPtForElement(
  design: ReadonlyDesign,
  point: Point,
  type: number,
  rect: Rect,
): Rect | undefined {
  const { w, h } = design.mainFrame;
  const wanted = { ...rect, w: Math.min(rect.w, h), h: Math.min(rect.h, h) };
  const free = choose(findEmptyRects(design, point), wanted, type);
  if (!free) return undefined;

  if (fits(free, wanted)) {
    const isInside =
      isPointInsideRect(wanted, free) &&
      isPointInsideRect({ x: wanted.x + wanted.w, y: wanted.y + wanted.h }, free);
    if (isInside) return wanted;
    if (type !== TEXT) return { ...wanted, x: free.x, y: free.y };
    return {
      ...wanted,
      x: into(wanted.x, wanted.w, free.x, free.w),
      y: into(wanted.y, wanted.h, free.y, free.h),
    };
  }

  const least = { w: (w / design.lfdSize.w) * leastSide, h: (h / design.lfdSize.h) * leastSide };
  if (!fits(free, { x: 0, y: 0, ...least })) return undefined;
  return type === TEXT || type === HANDWRITING ? trimmed(wanted, free) : free;
}
