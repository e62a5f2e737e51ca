import { BLANK_LAYOUT, EMPTY, INPUT_SOURCE } from './constants';
import { floatingElements, framesInOrder } from './counts';
import type { Design, ReadonlyDesign } from './design';
import { getFrameType, isImgOrGroup, isMiddleLayerElement, isTopLayerElement } from './elementKinds';
import { limitsOf } from './limits';
import type { ElementInfo } from './records';

/*
 * Floating elements lie in two classes: shapes and widgets below, texts, stickers and handwriting above them. An
 * element moves within its class.
 */

const typeAt = ({ mainFrame }: ReadonlyDesign, index: number) =>
  mainFrame.element[index]?.elementType ?? EMPTY;

/** Where the upper class begins. */
export function getPushIndxForMnFrameElm(design: ReadonlyDesign, order = design.mainFrmElmLayer): number {
  const lowest = order.findIndex((index) => isTopLayerElement(typeAt(design, index)));
  return lowest < 0 ? order.length : lowest;
}

/** Puts a new element on top of its class. */
export function addFloatingElement(design: Design, element: ElementInfo): number {
  const index = design.mainFrame.element.push(element) - 1;
  const place = isTopLayerElement(element.elementType)
    ? design.mainFrmElmLayer.length
    : getPushIndxForMnFrameElm(design);
  design.mainFrmElmLayer.splice(place, 0, index);
  return index;
}

/** Deletes an element; the positions of the others stay. */
export function deleteElement(design: Design, index: number): void {
  design.mainFrmElmLayer = design.mainFrmElmLayer.filter((other) => other !== index);
  design.mainFrame.element[index] = null;
}

export type ArrangeCommand = 'send-back' | 'send-backward' | 'bring-forward' | 'bring-front';

/** Moves an element within its class, all the way or by one step; answers whether it moved. */
export function arrangeElement(design: Design, index: number, command: ArrangeCommand): boolean {
  const order = design.mainFrmElmLayer;
  const place = order.indexOf(index);
  const others = order.filter((other) => other !== index);
  const border = getPushIndxForMnFrameElm(design, others);
  const isTop = isTopLayerElement(typeAt(design, index));
  const isMiddle = isMiddleLayerElement(typeAt(design, index));
  const [lowest, highest] = [isTop ? border : 0, isMiddle ? border : others.length];
  const targets = {
    'send-back': lowest,
    'send-backward': Math.max(place - 1, lowest),
    'bring-forward': Math.min(place + 1, highest),
    'bring-front': highest,
  };
  const target = targets[command];
  if (place < 0 || target === place) return false;
  others.splice(target, 0, index);
  design.mainFrmElmLayer = others;
  return true;
}

/** Whether the edit menu offers to arrange elements of a type, and whether there is anything to arrange. */
export function getArrangeInfoForElementByType(
  design: ReadonlyDesign,
  type: number,
): { isVisible: boolean; isEnable: boolean } {
  const hidden = { isVisible: false, isEnable: false };
  const { isHighEnd, drawsOverlaps } = limitsOf(design);
  if (!drawsOverlaps) return hidden;
  const ofClass = [isTopLayerElement, isMiddleLayerElement].find((isOfClass) => isOfClass(type));
  if (ofClass) {
    const count = floatingElements(design).filter(({ elementType }) => ofClass(elementType)).length;
    return { isVisible: true, isEnable: count > 1 };
  }
  if (design.frameLayout !== BLANK_LAYOUT || type === INPUT_SOURCE || type === EMPTY) return hidden;
  if (!isHighEnd && !isImgOrGroup(type)) return hidden;
  const count = framesInOrder(design)
    .map(getFrameType)
    .filter((other) => (isHighEnd ? other !== EMPTY && other !== INPUT_SOURCE : isImgOrGroup(other))).length;
  return { isVisible: true, isEnable: count > 1 };
}
