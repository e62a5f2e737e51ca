import { PORTRAIT } from '../../../../base/model/constants';
import type { Rect, Size } from '../../../../base/model/geometry';
import type { ReadonlyDesign } from '../design';
import { calculateMainFrameRect, type View } from './canvasScale';

/** How the user has zoomed the canvas: 1 to 4, and how far it is moved then, in pixels of the window. */
export interface Zoom {
  scale: number;
  xOffset: number;
  yOffset: number;
}

export const noZoom: Zoom = { scale: 1, xOffset: 0, yOffset: 0 };

/** What is open below the canvas. Places are pixels from the window's top. */
export interface Opened {
  kind: 'menu' | 'textPanel' | 'panel' | 'strip';
  /** its upper edge */
  top: number;
}

const isWide = ({ w, h }: Size) => w / h >= 1.5;

/** Where the title bar and what belongs to it end. */
export const headOf = (window: Size) => (isWide(window) ? 46 : 96);
/** Where the row with the design's name ends, which stands below them in upright windows. */
export const headWithName = (window: Size) => headOf(window) + (isWide(window) ? 0 : 44);

/** free at each side of a canvas that had to shrink */
const gap = 14;
/** between what is selected and what is open */
const clearance = 15;

/** The view in which the canvas stands in a rectangle of its own form, zoomed about its middle. */
function standingIn(
  { mainFrame }: ReadonlyDesign,
  { x, y, w }: Pick<Rect, 'x' | 'y' | 'w'>,
  zoom = noZoom,
): View {
  // Since the design was begun the window may have been turned.
  const scale = w / mainFrame.w;
  return {
    ...zoom,
    x: x + (mainFrame.w * (scale - 1)) / 2,
    y: y + (mainFrame.h * (scale - 1)) / 2,
    scale: zoom.scale * scale,
  };
}

/** The canvas makes room for a menu: it rises, in portrait it shrinks, too; if need be it fits into what is left. */
function aboveMenu(design: ReadonlyDesign, rest: Rect, window: Size, top: number): View {
  const { x, w, h } = rest;
  const raised =
    design.orientation === PORTRAIT
      ? { x: x + w * 0.15, y: Math.round((0.73 * window.h - h / 0.7) / 2) + h * 0.3, w: w * 0.7, h: h * 0.7 }
      : { x, y: Math.round((0.72 * window.h - h) / 2), w, h };
  return raised.y + raised.h <= top
    ? standingIn(design, raised)
    : shrunken(design, rest, window, headOf(window), top);
}

/** The canvas as large as fits between two places of the window. */
function shrunken(design: ReadonlyDesign, { w, h }: Size, window: Size, above: number, below: number): View {
  const room = below - above - 2 * gap;
  const scale = Math.min(1, room / h);
  return standingIn(design, {
    x: (window.w - w * scale) / 2,
    y: above + gap + (room - h * scale) / 2,
    w: w * scale,
  });
}

/** Beside a strip the canvas rests as long as it isn't covered; the row with its name stays, too. */
function aboveStrip(design: ReadonlyDesign, rest: Rect, window: Size, top: number): View {
  if (rest.y + rest.h <= top) return standingIn(design, rest);
  return shrunken(design, rest, window, headWithName(window), top);
}

/**
 * Where the canvas stands. It rests in the middle of the window, and makes room for what is open, so that what is
 * selected stays in sight: its lower edge is given in pixels of the canvas. The user's zoom counts only at rest.
 */
export function viewOf(
  design: ReadonlyDesign,
  window: Size,
  zoom: Zoom,
  opened?: Opened,
  selectedBottom = 0,
): View {
  const rest = calculateMainFrameRect(design.lfdSize, window);
  const { x, y } = rest;
  if (!opened) return standingIn(design, rest, zoom);
  if (opened.kind === 'menu') return aboveMenu(design, rest, window, opened.top);
  if (opened.kind === 'strip') return aboveStrip(design, rest, window, opened.top);
  const limit = opened.kind === 'textPanel' ? Math.round(0.45 * window.h) : opened.top;
  const scale = rest.w / design.mainFrame.w;
  const covered = y + selectedBottom * scale - limit + clearance;
  return standingIn(design, { x, y: y - Math.max(0, covered), w: rest.w });
}

/** Keeps the zoomed canvas over the place where it rests. */
export function keepInPlace({ w, h }: Size, { scale, xOffset, yOffset }: Zoom): Zoom {
  const kept = (offset: number, length: number) => {
    const most = (length * (scale - 1)) / 2;
    return Math.max(-most, Math.min(offset, most));
  };
  return { scale, xOffset: kept(xOffset, w), yOffset: kept(yOffset, h) };
}
