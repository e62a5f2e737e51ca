import { type Point, type Rect, type Size, updateXYtoLmt } from '../../../../base/model/geometry';
import { HANDWRITING } from '../constants';
import type { ReadonlyDesign } from '../design';
import { getRectAtDropPtForElement } from '../places/dropSpace';
import { getBestEmptyRectJVX } from '../places/emptyArea';
import { type ElementInfo, elementInfo } from '../records';
import { limitsOf } from '../rules/limits';

/** The size of a new handwriting: its longer side takes a quarter of the canvas at most. */
export function getDimForHandWrtngImg({ mainFrame }: ReadonlyDesign, { w, h }: Size): Size {
  if (w >= h) {
    const width = Math.min(w, Math.round(mainFrame.w / 4));
    return { w: width, h: Math.round((width * h) / w) };
  }
  const height = Math.min(h, Math.round(mainFrame.h / 4));
  return { w: Math.round((height * w) / h), h: height };
}

/** The middle of the largest free place, or all of it where it is narrower. */
export function getHandWritingElementPosJVX(design: ReadonlyDesign, { w, h }: Size): Rect {
  const free = getBestEmptyRectJVX(design);
  const size = { w: Math.min(free.w, w), h: Math.min(free.h, h) };
  return { x: free.x + (free.w - size.w) / 2, y: free.y + (free.h - size.h) / 2, ...size };
}

/**
 * Where a new handwriting goes: around the point that the user chose. Displays that draw nothing over anything else
 * have one place for it, whatever the point.
 */
export function getHandWritingElementPos(
  design: ReadonlyDesign,
  { w, h }: Size,
  point: Point,
): Rect | undefined {
  if (!limitsOf(design).drawsOverlaps) return getHandWritingElementPosJVX(design, { w, h });
  const wanted = { x: point.x - w / 2, y: point.y - h / 2, w, h };
  updateXYtoLmt(wanted, design.mainFrame);
  return getRectAtDropPtForElement(design, point, HANDWRITING, wanted);
}

/** A new handwriting, one pixel inside its place; nothing when there is no room for it. */
export function newHandwriting(
  design: ReadonlyDesign,
  picture: Size & { path: string },
  point: Point,
): ElementInfo | undefined {
  const place = getHandWritingElementPos(design, getDimForHandWrtngImg(design, picture), point);
  if (!place || place.w <= 2 || place.h <= 2) return undefined;
  const { x, y, w, h } = place;
  const element = elementInfo(picture.w, picture.h, picture.path, HANDWRITING);
  return Object.assign(element, { x: x + 1, y: y + 1, w: w - 2, h: h - 2 });
}
