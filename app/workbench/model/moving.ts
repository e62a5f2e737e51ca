import type { Point, Rect, Size } from '../../../base/model/geometry';
import { MAGNET_RANGE_FOR_ATTACHED, MAGNET_RANGE_FOR_MOVE } from './constants';
import { type MagnetEffect, noMagnets } from './magnets';
import { findSnap, lineParts, type MagnetPoint, type Snap } from './snapping';
import { outlineOf, put, type Target } from './targets';

/** What a moved thing holds on to in one direction. */
interface Hold {
  snap?: Snap | undefined;
  /** how far the finger was from the place when it snapped */
  distance: number;
  /** the place that it was pulled off last, and that lets it alone until it has gone */
  left?: number | undefined;
}

/** Something that a finger moves over the canvas. Points are pixels of the canvas. */
export interface Move {
  target: Target;
  /** the upright box around it, from its upper left corner */
  outline: Rect;
  /** from its upper left corner to the finger; grows by the way that is lost at the canvas' edge */
  grip: Point;
  magnets: MagnetEffect;
  holds: { x: Hold; y: Hold };
}

export function beginMove(target: Target, finger: Point, magnets = noMagnets): Move {
  const { start } = target;
  const outline = outlineOf(target);
  return {
    target,
    outline: { ...outline, x: outline.x - start.x, y: outline.y - start.y },
    grip: { x: finger.x - start.x, y: finger.y - start.y },
    magnets,
    holds: { x: { distance: 0 }, y: { distance: 0 } },
  };
}

/** How far a stretch is from a place that one of its lines is to meet. */
const gap = ({ place, line }: Snap, start: number, length: number) =>
  place - start - length * lineParts[line];

/**
 * What a stretch snaps to. It holds on until the finger is farther away than when it snapped, and never takes anything
 * farther from the finger than it snaps; then the place lets it go, so that it can stand beside it, too.
 */
function follow(hold: Hold, places: number[], start: number, length: number): Snap | undefined {
  const distanceTo = (snap: Snap) => Math.abs(gap(snap, start, length));
  const reach = Math.min(hold.distance + MAGNET_RANGE_FOR_ATTACHED, MAGNET_RANGE_FOR_MOVE);
  if (hold.snap && distanceTo(hold.snap) <= reach) return hold.snap;
  if (hold.snap) hold.left = hold.snap.place;
  const { left } = hold;
  if (left !== undefined) {
    const nearest = Math.min(
      ...(['start', 'middle', 'end'] as const).map((line) => distanceTo({ place: left, line })),
    );
    if (nearest <= MAGNET_RANGE_FOR_ATTACHED || nearest > MAGNET_RANGE_FOR_MOVE) hold.left = undefined;
  }
  const free = hold.left === undefined ? places : places.filter((place) => place !== hold.left);
  hold.snap = findSnap(free, MAGNET_RANGE_FOR_MOVE, start, length);
  hold.distance = hold.snap ? distanceTo(hold.snap) : 0;
  return hold.snap;
}

/** Moves it to the finger, as far as the canvas reaches, and to what it snaps to. Answers where guide lines show. */
export function moveTo(move: Move, finger: Point, canvas: Size): MagnetPoint {
  const { target, outline, grip, magnets, holds } = move;
  const place = { x: finger.x - grip.x, y: finger.y - grip.y };
  const point: MagnetPoint = {};
  for (const [axis, side] of [
    ['x', 'w'],
    ['y', 'h'],
  ] as const) {
    const wanted = place[axis] + outline[axis];
    const last = canvas[side] - outline[side];
    const start = Math.max(0, Math.min(wanted, last));
    grip[axis] += wanted - start;
    const snap = follow(holds[axis], magnets[axis], start, outline[side]);
    const shift = snap ? Math.max(-start, Math.min(gap(snap, start, outline[side]), last - start)) : 0;
    place[axis] = finger[axis] - grip[axis] + shift;
    if (snap) point[axis] = snap;
  }
  put(target, place);
  return point;
}
