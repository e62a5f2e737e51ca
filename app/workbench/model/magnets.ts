import { createBoundingRectangle, finely, type Size, type TurnedRect } from '../../../base/model/geometry';

/** Where things snap to in both directions, ascending. */
export interface MagnetEffect {
  x: number[];
  y: number[];
}

/** The edges and the middle of a stretch. */
const linesOf = (start: number, length: number) => [
  finely(start),
  Math.trunc(start + Math.max(length / 2, 1)),
  finely(start + Math.max(length, 1)),
];

/** For what doesn't snap. */
export const noMagnets: MagnetEffect = { x: [], y: [] };

/** The edges and middles of a canvas and of what lies on it. */
export function magnetsOf(canvas: Size, things: readonly Readonly<TurnedRect>[]): MagnetEffect {
  const { w, h } = canvas;
  const boxes = things.map(createBoundingRectangle);
  const ascending = (lines: number[]) => [...new Set(lines)].sort((a, b) => a - b);
  return {
    x: ascending([0, Math.trunc(w / 2), w, ...boxes.flatMap((box) => linesOf(box.x, box.w))]),
    y: ascending([0, Math.trunc(h / 2), h, ...boxes.flatMap((box) => linesOf(box.y, box.h))]),
  };
}

/**
 * The place that a line snaps to. Halving the list, the first place within range tells from which side: its neighbour
 * nearest to the line on that side wins.
 */
export function searchElementInNumberRange(
  places: number[],
  value: number,
  range: number,
): number | undefined {
  let [low, high] = [0, places.length - 1];
  while (low <= high) {
    const middle = (low + high) >> 1;
    const place = places[middle] as number;
    if (Math.abs(place - value) <= range) {
      return place <= value
        ? places.findLast((other) => other <= value)
        : places.find((other) => other >= value);
    }
    if (place < value) low = middle + 1;
    else high = middle - 1;
  }
  return undefined;
}

/** Which edges the user moves, and so want to snap before the others. */
export interface MagnetPriority {
  right: boolean;
  bottom: boolean;
}

export const noPriority: MagnetPriority = { right: false, bottom: false };

/** The edges that a handle of an element moves; handles count clockwise from the upper left corner. */
export function getMagnetPriorityForCPIndex(index: number): MagnetPriority {
  return { right: index >= 2 && index <= 5, bottom: index >= 4 && index <= 7 };
}
