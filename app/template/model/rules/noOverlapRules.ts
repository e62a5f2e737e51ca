import { isRectIntersectExceptBoundary, type Rect } from '../../../../base/model/geometry';
import { elementsOverlap, type Refusal, when } from '../../../workbench/model/refusals';
import { BLANK_LAYOUT, EMPTY, type FrameContent, type FrameType } from '../constants';
import type { ReadonlyDesign } from '../design';
import { placeOf } from '../elementKinds';
import type { ReadonlyElement, TableInfo, Unchanged } from '../records';
import { floatingElements, framesInOrder } from './counts';

/*
 * Displays of model type 1 draw nothing over anything else: floating elements lie beside each other and beside filled
 * frames. Sharing an edge is allowed.
 */

/** A frame, or where one is to be. */
export type Place = Unchanged<Rect & { table?: TableInfo }>;

const meetsCell = (table: Unchanged<TableInfo>, place: Unchanged<Rect>) =>
  table.col.flat().some((cell) => isRectIntersectExceptBoundary(cell, place));

/** Whether a floating element may stand where it does. */
export function isFloatingElmAddAllowedJVX(design: ReadonlyDesign, element: ReadonlyElement): boolean {
  const place = placeOf(element);
  const coversFrame = framesInOrder(design).some((frame) =>
    frame.element.length > 0
      ? isRectIntersectExceptBoundary(frame, place)
      : frame.table && meetsCell(frame.table, place),
  );
  const coversElement = floatingElements(design).some(
    (other) => other !== element && isRectIntersectExceptBoundary(placeOf(other), place),
  );
  return !coversFrame && !coversElement;
}

/** Whether a floating element lies over a frame; over a menu board only its cells count. */
export function isFloatingElmOverFrameExistJVX(design: ReadonlyDesign, frame: Place): boolean {
  return floatingElements(design).some((element) => {
    const place = placeOf(element);
    return isRectIntersectExceptBoundary(frame, place) && (!frame.table || meetsCell(frame.table, place));
  });
}

/** Why a frame with content of the given type can't stand where it does, or is to. */
export function refusalToStandJVX(
  design: ReadonlyDesign,
  frame: Place,
  type: FrameContent | FrameType,
): Refusal | undefined {
  if (type === EMPTY) return undefined;
  const coversFrame =
    design.frameLayout === BLANK_LAYOUT &&
    framesInOrder(design).some((other) => other !== frame && isRectIntersectExceptBoundary(other, frame));
  return when(coversFrame || isFloatingElmOverFrameExistJVX(design, frame), elementsOverlap);
}
