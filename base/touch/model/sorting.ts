import type { Point } from '../../model/geometry';

/** An item that a finger takes along its list. */
export interface Sorting {
  from: number;
  /** its place if it was let go now; over the bin it is still its own */
  to: number;
  /** in pixels of the window */
  finger: Point;
  /** how far along the list the item is from where it lay, and how much room it takes there, in pixels */
  shift: number;
  length: number;
  isOverBin: boolean;
}

/** The place in a list for an item whose middle has come to a point; all middles in the list's own pixels. */
export function placeAt(middles: number[], from: number, point: number): number {
  return middles.filter((middle, index) => index !== from && middle < point).length;
}

/** By how many places an item has moved as the list is seen now: the others make room for the held one. */
export function placesMoved(sorting: Sorting | undefined, index: number): number {
  if (!sorting) return 0;
  const { from, to } = sorting;
  if (index === from) return to - from;
  if (index > from && index <= to) return -1;
  return index < from && index >= to ? 1 : 0;
}

/** So many pixels from its ends a list scrolls while an item is held there. */
const edge = 40;
/** pixels in a millisecond */
const speed = 0.4;

/** How fast a list scrolls, in pixels in a millisecond, while an item is held at a point between its ends. */
export function scrollSpeed(point: number, start: number, end: number): number {
  if (point < start + edge) return -speed;
  return point > end - edge ? speed : 0;
}
