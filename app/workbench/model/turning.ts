import { getCenter, type Point, type TurnedRect } from '../../../base/model/geometry';

/** The clockwise angle of a point around another, in degrees from straight up: 0 to 360. */
export function getRotationAngle(center: Point, point: Point): number {
  return 180 - (Math.atan2(point.x - center.x, point.y - center.y) * 180) / Math.PI;
}

/**
 * Turns something so that its handle points to the finger; whole degrees from 0 to 359. The handle stands above its
 * middle, or so many degrees from there.
 */
export function turnTo(turned: TurnedRect, finger: Point, handleAt = 0): void {
  turned.rotation = (Math.trunc(getRotationAngle(getCenter(turned), finger)) + handleAt) % 360;
}
