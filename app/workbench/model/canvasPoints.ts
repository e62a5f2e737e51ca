import { isPointInsideRect, type Point, type Size } from '../../../base/model/geometry';
import { outsideCanvas, type Refusal, when } from './refusals';

/** Why nothing can be dropped at a point: it lies beside the canvas. */
export function refusalToDropAt({ w, h }: Readonly<Size>, point: Point): Refusal | undefined {
  return when(!isPointInsideRect(point, { x: 0, y: 0, w, h }), outsideCanvas);
}

/** Places for new things as parts of the canvas, from the middle outwards. */
const places = [0.5, 0.3, 0.7].flatMap((down) => [0.5, 0.3, 0.7].map((across) => ({ across, down })));

/** Points of the canvas for something that no finger places; with each thing that lies there they begin elsewhere. */
export function freePoints({ w, h }: Readonly<Size>, count: number): Point[] {
  const first = count % places.length;
  return [...places.slice(first), ...places.slice(0, first)].map(({ across, down }) => ({
    x: w * across,
    y: h * down,
  }));
}
