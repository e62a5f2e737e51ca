import { getCenter, type Point } from '../../../base/model/geometry';
import { put, type Target } from './targets';

/** The clockwise angle of a point around another, in degrees from straight up: 0 to 360. */
export function getRotationAngle(center: Point, point: Point): number {
  return 180 - (Math.atan2(point.x - center.x, point.y - center.y) * 180) / Math.PI;
}

/**
 * Turns something so that its handle points to the finger; whole degrees from 0 to 359. The handle stands above its
 * middle, or so many degrees from there.
 */
export function turnTo(target: Target, finger: Point, handleAt = 0): void {
  const angle = getRotationAngle(getCenter(target.place), finger);
  put(target, { rotation: (Math.trunc(angle) + handleAt) % 360 });
}
