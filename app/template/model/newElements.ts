import { widgetInfo } from '../../common/model/constants';
import { type Point, type Size, updateXYtoLmt } from '../../common/model/geometry';
import { type ShapeType, shapeInfo, shapeInfoMapping } from '../../common/model/shapes';
import { text } from '../../common/model/texts';
import { type FloatingType, TEXT } from './constants';
import type { ReadonlyDesign } from './design';
import { isShape, isTextKind } from './elementKinds';
import { getDfltHWByElmType } from './elementSizes';
import {
  type ElementInfo,
  elementInfo,
  rssInformation,
  type TextInfo,
  textInfo,
  weatherInfo,
} from './records';
import { shapeInfoTempObj } from './shapeRecord';

const widgetFont = 'CorvaneZKMMedium_Latin';

function widgetText(type: number): TextInfo {
  const line = Object.assign(textInfo(0, 0, 0, 0), { fontFamily: widgetFont });
  if (type !== widgetInfo.RSS) return line;
  return Object.assign(line, {
    bgColor: 'rgb(255,255,255)',
    bTextSlide: true,
    slideType: 4,
    rssInfo: rssInformation(),
  });
}

function shapeDetailsOf(type: ShapeType) {
  const { typeName, elementName = 0 } = shapeInfoMapping[type];
  const details = Object.assign(shapeInfoTempObj(), { typeName, elementName });
  if (type === shapeInfo.STAR24P) details.StartWidth = 80;
  return details;
}

const isWeather = (type: number) => type >= widgetInfo.WEATHER_TODAY && type <= widgetInfo.WEATHER_HOUR;

/**
 * A new widget or shape where its tile was dropped: the tile's upper left corner on the canvas and its size are given.
 */
export function newElementFromTile(
  design: ReadonlyDesign,
  type: FloatingType,
  corner: Point,
  tile: Size,
): ElementInfo {
  const { w, h } = getDfltHWByElmType(design, type);
  const place = {
    x: Math.trunc(corner.x + Math.abs(tile.w - w) / 2),
    y: Math.trunc(corner.y + Math.abs(tile.h - h) / 2),
    w,
    h,
  };
  updateXYtoLmt(place, design.mainFrame);
  const element = elementInfo(0, 0, '', type);
  if (isTextKind(type)) element.textElms = [Object.assign(widgetText(type), place)];
  else Object.assign(element, place);
  if (isWeather(type)) element.weather = weatherInfo();
  if (isShape(type)) element.shapeDetails = shapeDetailsOf(type as ShapeType);
  return element;
}

/** Fonts tell by their names whether they are bold or italic. */
export function setBoldItalicInTxtElm(line: TextInfo): void {
  const family = line.fontFamily.toLowerCase();
  line.fontBold = family.includes('bold');
  line.fontItalic = family.includes('italic');
}

/** A tile of the text menu: its place on the canvas, its height, and its font on the screen. */
export interface TextTile extends Point {
  h: number;
  fontSize: number;
  fontFamily: string;
}

/** A new text in a tile's font, half as large as the tile shows it. */
export function newTextFromTile(
  design: ReadonlyDesign,
  tile: TextTile,
  measure: (words: string, fontSize: number, fontFamily: string) => number,
): ElementInfo {
  const { mainFrame, lfdSize } = design;
  const scale = lfdSize.h / mainFrame.h;
  const line = textInfo(Math.trunc(tile.x), Math.trunc(tile.y), 0, Math.round(tile.h / 2));
  line.text = text('global', 'PDX_SID_DOUBLE_TAP_TO_EDIT');
  line.fontSize = Math.round((tile.fontSize * scale) / 2);
  line.fontFamily = tile.fontFamily;
  const width = Math.round(measure(line.text, line.fontSize, line.fontFamily) / scale);
  line.w = width > mainFrame.w ? mainFrame.w - 2 : width;
  setBoldItalicInTxtElm(line);
  updateXYtoLmt(line, mainFrame);
  const element = elementInfo(0, 0, '', TEXT);
  element.textElms = [line];
  return element;
}

/** What is read of an element of an XML document. */
export interface XmlElement {
  tagName: string;
  textContent: string | null;
  children: Iterable<XmlElement>;
  getAttribute(name: string): string | null;
}

const rgb = (components: string) => `rgb(${components})`;

/** The texts of an editable sticker, whose places are pixels of its picture. */
export function populateEditableSticTextArr(sticker: XmlElement): TextInfo[] {
  const texts = [...sticker.children].filter(({ tagName }) => tagName === 'Text');
  return texts.map((source) => {
    const values = new Map([...source.children].map((child) => [child.tagName, child.textContent ?? '']));
    const value = (name: string) => values.get(name) ?? '';
    const [x = 1, y = 1, w = 1, h = 1] = value('Position')
      .split(',')
      .map((part) => Number.parseInt(part, 10));
    const size = Number.parseInt(value('FontSize'), 10) || 40;
    const line = Object.assign(textInfo(x, y, w, h), {
      text: value('Title'),
      dayLightSaving: source.getAttribute('visibility') === '0' ? 1 : 0,
      fontFamily: value('FontName') || 'NotoSans-Regular',
      fontSize: size,
      fontBold: value('Bold') === '1',
      fontItalic: value('Italic') === '1',
      alpha: Number.parseInt(value('Alpha') || '100', 10),
    });
    if (values.has('Color')) line.fontColor = rgb(value('Color'));
    if (values.has('StrockColor'))
      Object.assign(line, { strkClr: rgb(value('StrockColor')), strkOpc: 100, strkDpt: 0.05 * size });
    if (value('InnerShadow') === '1')
      Object.assign(line, { shdwClr: 'rgb(0,0,0)', shdwOpc: 100, shdwDpt: 0.05 * size, shdwDir: 45 });
    return line;
  });
}
