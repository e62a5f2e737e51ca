import {
  createBoundingRectangle,
  doTransformation,
  getCenter,
  isElmInsideMainFrame,
  type Rect,
  rectAround,
  type Size,
  type TurnedRect,
} from '../../../base/model/geometry';

/** A thing on a canvas that a gesture changes. */
export interface Target {
  id: string;
  /** where it is now: its own record */
  place: TurnedRect;
  /** where it was when the gesture began: steps reckon from there */
  start: Readonly<TurnedRect>;
  /** what changes with it: the members of a group */
  members: Target[];
}

/** All that a gesture changes; the finger is on the first. */
export type Targets = [held: Target, ...others: Target[]];

export function targetOf(id: string, place: TurnedRect, members: Target[] = []): Target {
  const { x, y, w, h, rotation } = place;
  return { id, place, start: { x, y, w, h, rotation }, members };
}

export const withMembers = (targets: Target[]): Target[] =>
  targets.flatMap((target) => [target, ...target.members]);

/** The upright box around a thing where the gesture began; around a group's members, not its own corners. */
export const outlineOf = ({ start, members }: Target): Rect =>
  members.length > 0 ? rectAround(members.map(outlineOf)) : createBoundingRectangle(start);

/** Where a member of a group is once that has another place. */
function carried(
  member: Readonly<TurnedRect>,
  from: Readonly<TurnedRect>,
  to: Readonly<TurnedRect>,
): TurnedRect {
  const turn = to.rotation - from.rotation;
  // What only moves keeps its size exactly.
  if (turn === 0 && to.w === from.w && to.h === from.h)
    return { ...member, x: member.x + (to.x - from.x), y: member.y + (to.y - from.y) };
  const [across, down] = [to.w / from.w, to.h / from.h];
  const [before, after] = [getCenter(from), getCenter(to)];
  const seen = doTransformation(before, getCenter(member), -from.rotation);
  const upright = {
    x: after.x + (seen.x - before.x) * across,
    y: after.y + (seen.y - before.y) * down,
  };
  const center = doTransformation(after, upright, to.rotation);
  // One that lies on its side in the group grows higher where the group grows wider.
  const angle = ((member.rotation - from.rotation) * Math.PI) / 180;
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
  const w = member.w * Math.hypot(cos * across, sin * down);
  const h = member.h * Math.hypot(sin * across, cos * down);
  const rotation = (member.rotation + turn + 360) % 360;
  return { x: center.x - w / 2, y: center.y - h / 2, w, h, rotation };
}

/** Gives a thing another place, and its members with it. */
export function put({ place, start, members }: Target, changes: Partial<TurnedRect>): void {
  Object.assign(place, changes);
  for (const member of members) put(member, carried(member.start, start, place));
}

/** Whether all of a thing would lie on the canvas in another place. */
export const fitsAt = ({ start, members }: Target, place: TurnedRect, canvas: Size): boolean =>
  members.length > 0
    ? members.every((member) => fitsAt(member, carried(member.start, start, place), canvas))
    : isElmInsideMainFrame(place, canvas);
