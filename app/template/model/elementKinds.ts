import { widgetInfo } from '../../../base/model/constants';
import { getParseIntInDec } from '../../../base/model/numbers';
import { EMPTY, type FrameType, GROUP, HANDWRITING, IMAGE, INPUT_SOURCE, STICKER, TEXT } from './constants';
import {
  type ElementInfo,
  type MediaRssInfo,
  mediaRssInfo,
  type ReadonlyElement,
  type ReadonlyFrame,
  type RssInformation,
  rssInformation,
  type TextInfo,
  type Unchanged,
  type WeatherInfo,
  weatherInfo,
} from './records';
import { type ShapeDetails, shapeInfoTempObj } from './shapeRecord';
import { shapeInfo } from './shapes';

export function isShape(type: number | string): boolean {
  const code = getParseIntInDec(type);
  return code >= 400 && code <= 499;
}

/** Tickers, weather widgets and clocks. */
export function isArrangeWidgets(type: number): boolean {
  return type >= widgetInfo.RSS && type <= widgetInfo.ANALOG_CLOCK_5;
}

/** Clocks with hands. */
export function isDial(type: number): boolean {
  return type >= widgetInfo.ANALOG_CLOCK_1 && type <= widgetInfo.ANALOG_CLOCK_5;
}

export function isWeather(type: number): boolean {
  return type >= widgetInfo.WEATHER_TODAY && type <= widgetInfo.WEATHER_HOUR;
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
export function placeOf(element: ElementInfo): ElementInfo | TextInfo;
export function placeOf(element: ReadonlyElement): ReadonlyElement | Unchanged<TextInfo>;
export function placeOf(element: ReadonlyElement) {
  return (isTextKind(element.elementType) && element.textElms[0]) || element;
}

/*
 * What only some kinds have. Their elements are made and opened with it; where it is missing all the same, the usual
 * values count.
 */
export const weatherOf = ({ weather }: Pick<ElementInfo, 'weather'>): WeatherInfo => weather ?? weatherInfo();
export const tickerOf = ({ rssInfo }: Pick<TextInfo, 'rssInfo'>): RssInformation =>
  rssInfo ?? rssInformation();
export const mediaFeedOf = ({ mediaRssInfo: feed }: Pick<ElementInfo, 'mediaRssInfo'>): MediaRssInfo =>
  feed ?? mediaRssInfo();

export function shapeOf(shape: ElementInfo): ShapeDetails;
export function shapeOf(shape: ReadonlyElement): Unchanged<ShapeDetails>;
export function shapeOf({ shapeDetails }: ReadonlyElement) {
  return shapeDetails ?? shapeInfoTempObj();
}

/** What a frame holds, which is of one kind: `IMAGE` also for pictures with texts, or `EMPTY`. */
export function getFrameType({ element: [first] }: ReadonlyFrame): FrameType {
  if (!first) return EMPTY;
  return isImgOrGroup(first.elementType) ? IMAGE : (first.elementType as FrameType);
}

/** The number of the input source that a frame shows; -1 without one. */
export function getActiveFrameSrcID({ element: [first] }: ReadonlyFrame): number {
  return first?.elementType === INPUT_SOURCE ? getParseIntInDec(first.OriginalPath) : -1;
}
