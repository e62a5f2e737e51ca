import type { TurnedRect } from '../../../base/model/geometry';

/** A thing on a canvas that a gesture changes. */
export interface Target {
  id: string;
  /** where it is now: its own record */
  place: TurnedRect;
  /** where it was when the gesture began: steps reckon from there */
  start: Readonly<TurnedRect>;
}

/** All that a gesture changes; the finger is on the first. */
export type Targets = [held: Target, ...others: Target[]];

export function targetOf(id: string, place: TurnedRect): Target {
  const { x, y, w, h, rotation } = place;
  return { id, place, start: { x, y, w, h, rotation } };
}
