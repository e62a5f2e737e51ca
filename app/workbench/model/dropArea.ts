import { isPointInsideRect, type Point, type Size } from '../../../base/model/geometry';
import { isWide } from './canvasRoom';

/** Where photos lie in the drop area, as parts of its width and height; the tenth lies over the first. */
const arrCord: [across: number, down: number][] = [
  [0.5, 0.5],
  [0.85, 0.5],
  [0.5, 0.15],
  [0.15, 0.15],
  [0.15, 0.5],
  [0.5, 0.85],
  [0.85, 0.15],
  [0.15, 0.85],
  [0.85, 0.85],
];

/** How they are turned, in degrees. */
const arrDeg = [10, -5, -9, -20, 24, -15, 30, -7, -33];

/** From which longer side, in shorter ones, photos take so much of the window's width, or high ones of its height. */
const bands = [
  { from: 1.61, ofWidth: 0.2785, ofHeight: 0.1464 },
  { from: 1.1, ofWidth: 0.2364, ofHeight: 0.13 },
  { from: 0, ofWidth: 0.198, ofHeight: 0.198 },
];

/** The size of a photo in the drop area; one without a size of its own is square. */
export function getSmallThumbDim(window: Size, { w, h }: Size): Size {
  // In wide windows photos would lie over each other: they are as large as if the window stood upright.
  const upright = isWide(window) ? { w: window.h, h: (window.h * 16) / 9 } : window;
  const isHigh = h > w;
  const aspect = (isHigh ? h / w : w / h) || 1;
  const band = bands.find(({ from }) => Math.round(aspect * 100) / 100 >= from);
  const longer = Math.round(isHigh ? upright.h * (band?.ofHeight ?? 0) : upright.w * (band?.ofWidth ?? 0));
  const shorter = Math.round(longer / aspect);
  return isHigh ? { w: shorter, h: longer } : { w: longer, h: shorter };
}

/** Where the photo with this number lies: its middle as parts of the area, and its turn. */
export function slotOf(number: number): Point & { angle: number } {
  const slot = number % arrCord.length;
  const [x = 0, y = 0] = arrCord[slot] ?? [];
  return { x, y, angle: arrDeg[(slot + Math.round(number / arrCord.length)) % arrDeg.length] ?? 0 };
}

/** Whether a photo's middle, in parts of the area, lies beside it: a photo that is let go there is taken out. */
export function isBeside(middle: Point): boolean {
  return !isPointInsideRect(middle, { x: 0, y: 0, w: 1, h: 1 });
}
