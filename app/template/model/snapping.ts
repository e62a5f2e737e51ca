import { createBoundingRectangle, type Rect, type Size, type TurnedRect } from '../../common/model/geometry';
import { MAGNET_RANGE_FOR_ATTACHED, MAGNET_RANGE_FOR_RESIZE, MIN_HW_MAIN_FRM_ELM } from './constants';
import {
  type MagnetEffect,
  type MagnetPriority,
  type Magnets,
  noPriority,
  searchElementInNumberRange,
} from './magnetMap';

/** What meets what: the start, middle or end of a moved box, and the place that it snaps to. */
export interface Snap {
  place: number;
  line: 'start' | 'middle' | 'end';
}

/** The place of a snap is where the guide line shows. */
export interface MagnetPoint {
  x?: Snap;
  y?: Snap;
}

function findSnap(magnets: Magnets, start: number, length: number, prefersEnd: boolean): Snap | undefined {
  let best: Snap | undefined;
  let distance = Number.POSITIVE_INFINITY;
  const attempt = (line: Snap['line'], value: number, isPreferred = false) => {
    const place = searchElementInNumberRange(magnets, value);
    if (place === undefined || !(isPreferred || Math.abs(value - place) < distance)) return;
    best = { place, line };
    distance = Math.abs(value - place);
  };
  attempt('start', start);
  if (distance > MAGNET_RANGE_FOR_RESIZE || prefersEnd) attempt('end', start + length, prefersEnd);
  if (distance > MAGNET_RANGE_FOR_RESIZE) attempt('middle', Math.trunc(start + length / 2));
  return best;
}

/**
 * What an upright box snaps to in both directions. Its left and upper edge come first, then the others, the middle
 * last; an edge within 3 pixels ends the search, unless the opposite one is the one that the user moves.
 */
export function findMagnetPointForObj(
  { x, y }: MagnetEffect,
  box: Rect,
  priority: MagnetPriority = noPriority,
): MagnetPoint {
  const across = findSnap(x, box.x, box.w, priority.right);
  const down = findSnap(y, box.y, box.h, priority.bottom);
  return { ...(across && { x: across }), ...(down && { y: down }) };
}

const lineParts = { start: 0, middle: 0.5, end: 1 };

function move(snap: Snap, start: number, length: number, end: number): number {
  const distance = snap.place - start - length * lineParts[snap.line];
  if (start + distance < 0) return -start;
  return Math.min(distance, end - start - length);
}

/**
 * Moves what is dragged so that it meets the places found for it, without leaving the canvas. A direction that snapped
 * then holds on by a single pixel, so that a larger step of the finger frees it. Answers whether anything snapped;
 * some time after nothing did, the ranges go back.
 */
export function repositionObjAccToMagnetPt(
  magnets: MagnetEffect,
  point: MagnetPoint,
  moved: TurnedRect,
  canvas: Size,
): boolean {
  const box = createBoundingRectangle(moved);
  if (point.x) {
    moved.x += move(point.x, box.x, box.w, canvas.w);
    magnets.x.range = MAGNET_RANGE_FOR_ATTACHED;
  }
  if (point.y) {
    moved.y += move(point.y, box.y, box.h, canvas.h);
    magnets.y.range = MAGNET_RANGE_FOR_ATTACHED;
  }
  return Boolean(point.x ?? point.y);
}

/** How far start and length change so that the snapped line meets its place. */
function stretch({ line, place }: Snap, start: number, length: number): { start: number; length: number } {
  if (line === 'start') return { start: place - start, length: start - place };
  if (line === 'end') return { start: 0, length: place - start - length };
  return { start: 0, length: 2 * (place - Math.trunc(length / 2) - start) };
}

/** When a resize ends: moves the edges that snapped, unless the result would be too small. */
export function resizeObjAccToMagnetPointsOnTouchEnd(
  point: MagnetPoint,
  resized: TurnedRect,
  canvas: Size,
): void {
  const box = createBoundingRectangle(resized);
  if (point.x) {
    const change = stretch(point.x, box.x, box.w);
    if (resized.w + change.length >= MIN_HW_MAIN_FRM_ELM) {
      resized.x += change.start;
      resized.w += change.length;
      resized.x = Math.max(0, Math.min(resized.x, canvas.w - resized.w));
    }
  }
  if (point.y) {
    const change = stretch(point.y, box.y, box.h);
    if (resized.h + change.length >= MIN_HW_MAIN_FRM_ELM) {
      resized.y += change.start;
      resized.h += change.length;
      resized.y = Math.max(0, Math.min(resized.y, canvas.h - resized.h));
    }
  }
}
