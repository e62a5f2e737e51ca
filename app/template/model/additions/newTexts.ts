import { styleOfFamily } from '../../../../base/model/fonts';
import { type Point, type Rect, updateXYtoLmt } from '../../../../base/model/geometry';
import { text } from '../../../../base/model/texts';
import { BLANK_LAYOUT, EMPTY, TEXT } from '../constants';
import type { ReadonlyDesign } from '../design';
import { getFrameType } from '../elementKinds';
import { frameAt } from '../places/atPoint';
import { getRectAtDropPtForElement, trimmed } from '../places/dropSpace';
import { type ElementInfo, elementInfo, textInfo } from '../records';
import { limitsOf } from '../rules/limits';

/** What the user typed of a text: the hint how to fill a new one is none of it. */
export function typedText(words: string): string {
  return words === text('global', 'PDX_SID_DOUBLE_TAP_TO_EDIT') ? '' : words;
}

/** A tile of the text menu: its place on the canvas, its height, and its font on the screen. */
export interface TextTile extends Point {
  h: number;
  fontSize: number;
  fontFamily: string;
}

/** Where a text goes that may lie over nothing: into a free place, or into an empty frame of a layout. */
function freePlaceFor(design: ReadonlyDesign, { x, y, w, h }: Rect, point: Point): Rect | undefined {
  if (limitsOf(design).drawsOverlaps) return undefined;
  const wanted = { x, y, w, h };
  if (design.frameLayout === BLANK_LAYOUT) return getRectAtDropPtForElement(design, point, TEXT, wanted);
  const frame = frameAt(design, point);
  return frame && getFrameType(frame) === EMPTY ? trimmed(wanted, frame) : undefined;
}

/** A new text in the font of a tile that was dropped at a point, half as large as the tile shows it. */
export function newTextFromTile(
  design: ReadonlyDesign,
  tile: TextTile,
  point: Point,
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
  Object.assign(line, styleOfFamily(line.fontFamily));
  updateXYtoLmt(line, mainFrame);
  Object.assign(line, freePlaceFor(design, line, point));
  const element = elementInfo(0, 0, '', TEXT);
  element.textElms = [line];
  return element;
}
