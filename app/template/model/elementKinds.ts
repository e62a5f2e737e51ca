import { widgetInfo } from '../../common/model/constants';
import { getParseIntInDec } from '../../common/model/numbers';
import { shapeInfo } from '../../common/model/shapes';
import { EMPTY, GROUP, HANDWRITING, IMAGE, INPUT_SOURCE, PDF, PPT, STICKER, TEXT, VIDEO } from './constants';
import { type ElementInfo, type FrameInfo, getActiveElement, type TextInfo } from './records';

export function isShape(type: number | string): boolean {
  const code = getParseIntInDec(type);
  return code >= 400 && code <= 499;
}

/** Tickers, weather widgets and clocks. */
export function isArrangeWidgets(type: number): boolean {
  return type >= widgetInfo.RSS && type <= widgetInfo.ANALOG_CLOCK_5;
}

/** Shapes and widgets lie below texts and stickers; each class has an order of its own. */
export function isMiddleLayerElement(type: number): boolean {
  return isShape(type) || isArrangeWidgets(type);
}

export function isTopLayerElement(type: number): boolean {
  return type === STICKER || type === TEXT || type === HANDWRITING;
}

export function isImgOrGroup(type: number): boolean {
  return type === IMAGE || type === GROUP;
}

/** Whether a picture can fill an element of this type. */
export function canShapeHaveBgImage(type: number): boolean {
  return isShape(type) && type !== shapeInfo.ARC && type !== shapeInfo.LINE;
}

/** Whether an element keeps its place and all settings in its first text. */
export function isTextKind(type: number): boolean {
  return type === TEXT || type === widgetInfo.DIGITAL_CLOCK || type === widgetInfo.RSS;
}

/** The record that holds a floating element's place. */
export function placeOf(element: ElementInfo): ElementInfo | TextInfo {
  return (isTextKind(element.elementType) && element.textElms[0]) || element;
}

const shownTypes: number[] = [VIDEO, INPUT_SOURCE, PPT, PDF, widgetInfo.WEB, widgetInfo.MEDIARSS];

/** What a frame holds: the type of the element that it shows, `IMAGE` also for one with texts, or `EMPTY`. */
export function getFrameType(frame: FrameInfo): number {
  const type = getActiveElement(frame)?.elementType ?? EMPTY;
  if (isImgOrGroup(type) || type === TEXT) return IMAGE;
  return shownTypes.includes(type) ? type : EMPTY;
}
