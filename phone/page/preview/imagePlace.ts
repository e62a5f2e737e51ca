import type { Rect, Size } from '../../../base/model/geometry';
import { type PreviewImage, reducedSize } from '../../contract/preview';

/** How far two shapes are from each other; 0 for the same. */
const unlike = (one: Size, other: Size) => Math.abs(Math.log((one.w * other.h) / (one.h * other.w)));

/**
 * The box that cuts a picture, before it is turned, and in it the place of the whole picture. The box may come as it
 * stands after a quarter turn: the shape of what is seen tells.
 */
export function imagePlace(image: PreviewImage, own: Size, isIOS: boolean): { box: Rect; picture: Rect } {
  const { PositionX: x, PositionY: y, Width: w, Height: h } = image;
  const grid = reducedSize(own, isIOS);
  const seen = { w: image.ClipRight - image.ClipLeft, h: image.ClipBottom - image.ClipTop };
  const isTurned = unlike({ w: h, h: w }, seen) < unlike({ w, h }, seen) - 0.05;
  const box = isTurned ? { x: x + (w - h) / 2, y: y + (h - w) / 2, w: h, h: w } : { x, y, w, h };
  const [across, down] = [box.w / seen.w, box.h / seen.h];
  return {
    box,
    picture: {
      x: -image.ClipLeft * across,
      y: -image.ClipTop * down,
      w: grid.w * across,
      h: grid.h * down,
    },
  };
}
