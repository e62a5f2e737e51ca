import { getCenter, type Point, type TurnedRect } from '../../../../base/model/geometry';
import { convertAngleMoreThan360, getRotationAngle } from '../values';

/** Turns something so that the handle above its middle points to the finger; whole degrees from 0 to 359. */
export function turnTo(turned: TurnedRect, finger: Point): void {
  turned.rotation = Math.trunc(convertAngleMoreThan360(getRotationAngle(getCenter(turned), finger)));
}
