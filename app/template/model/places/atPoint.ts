import { isPointInsideRect, type Point, pointInsideRectWithOutScale } from '../../../../base/model/geometry';
import { outsideCanvas, type Refusal, when } from '../../../workbench/model/refusals';
import type { ReadonlyDesign } from '../design';
import { canShapeHaveBgImage } from '../elementKinds';
import type { ReadonlyElement, ReadonlyFrame } from '../records';
import { framesInOrder } from '../rules/counts';

/* What lies at a point of the canvas, where the user sees it: the topmost first. */

/** Why nothing can be dropped at a point: it lies beside the canvas. */
export function refusalToDropAt({ mainFrame: { w, h } }: ReadonlyDesign, point: Point): Refusal | undefined {
  return when(!isPointInsideRect(point, { x: 0, y: 0, w, h }), outsideCanvas);
}

/** The frame that takes what is dropped at a point. A menu board has no room for media. */
export function frameAt(design: ReadonlyDesign, point: Point): ReadonlyFrame | undefined {
  return framesInOrder(design).findLast((frame) => !frame.table && pointInsideRectWithOutScale(frame, point));
}

/** The shape that a picture dropped at a point fills. */
export function fillableShapeAt(
  { mainFrame, mainFrmElmLayer }: ReadonlyDesign,
  point: Point,
): ReadonlyElement | undefined {
  const elements = mainFrmElmLayer.flatMap((index) => mainFrame.element[index] ?? []);
  return elements.findLast(
    (element) => canShapeHaveBgImage(element.elementType) && pointInsideRectWithOutScale(element, point),
  );
}
