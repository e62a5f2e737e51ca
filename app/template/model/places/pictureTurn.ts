import type { Design } from '../design';
import type { ElementInfo, FrameInfo } from '../records';
import { setImageElmAspectFillByDefault } from './imageFit';

/** From here on a turn goes on to the next quarter. */
const SNAP_VALUE = 45;

/** The quarter turns, in degrees from 0 to 270, that are nearest to a turn. */
export function quarterTurn(degrees: number): number {
  const beyond = Math.abs(degrees) % 90;
  const whole = Math.abs(degrees) - beyond + (beyond > SNAP_VALUE ? 90 : 0);
  return (((Math.sign(degrees) * whole) % 360) + 360) % 360;
}

/** Turns the picture of a frame by quarters; it fills the frame anew, and its middle is seen. */
export function turnPicture(design: Design, frame: FrameInfo, picture: ElementInfo, degrees: number): void {
  const quarters = quarterTurn(degrees);
  if (quarters === 0) return;
  picture.rotation = (picture.rotation + quarters) % 360;
  Object.assign(picture, { xOffset: 0, yOffset: 0, initXOffset: 0, initYOffset: 0 });
  setImageElmAspectFillByDefault(frame, picture, design.modelType);
}
