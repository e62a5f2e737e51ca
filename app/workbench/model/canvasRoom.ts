import { type Orientation, PORTRAIT } from '../../../base/model/constants';
import type { Rect, Size } from '../../../base/model/geometry';
import { calculateMainFrameRect, type View } from './canvasScale';

/** A canvas, its size in pixels of the window in which it was begun, and that of the display for which it stands. */
export interface Canvas {
  readonly mainFrame: Readonly<Size>;
  readonly lfdSize: Readonly<Size>;
  readonly orientation: Orientation;
}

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

/** Windows much wider than high: the canvas fills their height, so that much stands at its sides. */
export const isWide = ({ w, h }: Size) => w / h >= 1.5;
/** Phones held sideways: what is open there stands beside the canvas. */
export const isLow = (window: Size) => isWide(window) && window.h < 500;

/** Where the title bar and what belongs to it end. */
export function headOf(window: Size): number {
  if (isWide(window)) return 46;
  return window.w < 600 ? 96 : 116;
}

/** Where the row with the design's name ends, which stands below them in upright windows. */
export function headWithName(window: Size): number {
  if (isWide(window)) return 46;
  return window.w < 600 ? 148 : 168;
}

/** Where the bars of icons begin; in upright windows the floating buttons. */
const footOf = ({ w, h }: Size) => (isWide({ w, h }) ? h - Math.max(54, 0.07 * h) : 0.953 * h - 52);

/** The white edge of a canvas, in its own pixels. */
export const edgeOf = (scale: number) => Math.ceil(scale < 1 ? 5 * scale : 5 / scale);

/** free at each side of a canvas that had to shrink for what is open */
const gap = 14;
/** the same at rest: its white edge */
const edge = 6;
/** between what is selected and what is open */
const clearance = 15;

/** The view in which the canvas stands in a rectangle of its own form, zoomed about its middle. */
function standingIn({ mainFrame }: Canvas, { x, y, w }: Pick<Rect, 'x' | 'y' | 'w'>, zoom = noZoom): View {
  // Since the design was begun the window may have been turned.
  const scale = w / mainFrame.w;
  return {
    ...zoom,
    x: x + (mainFrame.w * (scale - 1)) / 2,
    y: y + (mainFrame.h * (scale - 1)) / 2,
    scale: zoom.scale * scale,
  };
}

/** In the middle of a room, as large as fits. */
function fitted({ w, h }: Size, room: Rect): Rect {
  const scale = Math.min(1, room.w / w, room.h / h);
  const size = { w: w * scale, h: h * scale };
  return { x: room.x + (room.w - size.w) / 2, y: room.y + (room.h - size.h) / 2, ...size };
}

const roomBetween = ({ w }: Size, above: number, below: number, free = gap): Rect => ({
  x: 0,
  y: above + free,
  w,
  h: below - above - 2 * free,
});

/** Where the canvas rests: in the middle of the window, and smaller where bars would lie over it. */
export function restOf({ lfdSize }: Canvas, window: Size): Rect {
  const rest = calculateMainFrameRect(lfdSize, window);
  const [head, foot] = [headWithName(window), footOf(window)];
  if (head <= rest.y && rest.y + rest.h <= foot) return rest;
  return fitted(rest, roomBetween(window, head, foot, edge));
}

/** The canvas makes room for a menu: it rises, in portrait it shrinks, too; if need be it fits into what is left. */
function aboveMenu({ lfdSize, orientation }: Canvas, window: Size, top: number): Rect {
  const { x, w, h } = calculateMainFrameRect(lfdSize, window);
  const raised =
    orientation === PORTRAIT
      ? { x: x + w * 0.15, y: Math.round((0.73 * window.h - h / 0.7) / 2) + h * 0.3, w: w * 0.7, h: h * 0.7 }
      : { x, y: Math.round((0.72 * window.h - h) / 2), w, h };
  const head = headOf(window);
  if (head <= raised.y && raised.y + raised.h <= top) return raised;
  return fitted({ w, h }, roomBetween(window, head, top));
}

/** Beside a strip the canvas rests as long as it isn't covered; the row with its name stays, too. */
function aboveStrip(canvas: Canvas, window: Size, top: number): Rect {
  const rest = restOf(canvas, window);
  if (rest.y + rest.h <= top) return rest;
  return fitted(rest, roomBetween(window, headWithName(window), top));
}

/** Where nothing has room above the panel of a text, the canvas stands at its left. */
function besidePanel({ lfdSize }: Canvas, window: Size): Rect {
  const room = roomBetween(window, headOf(window), footOf(window), edge);
  return fitted(calculateMainFrameRect(lfdSize, window), { ...room, x: 0.07 * window.w, w: 0.42 * window.w });
}

/** For a panel the canvas rises only as far as what is selected needs, which stays below the title bar if it can. */
function abovePanel(
  canvas: Canvas,
  window: Size,
  { kind, top }: Opened,
  selected: Pick<Rect, 'y' | 'h'>,
): Rect {
  const rest = restOf(canvas, window);
  const scale = rest.w / canvas.mainFrame.w;
  const upper = rest.y + selected.y * scale;
  const lower = upper + selected.h * scale + clearance;
  const wanted = lower - (kind === 'textPanel' ? Math.round(0.45 * window.h) : top);
  const rise = Math.max(0, lower - top, Math.min(wanted, upper - headWithName(window) - clearance));
  return { ...rest, y: rest.y - rise };
}

/**
 * Where the canvas stands. It makes room for what is open, so that what is selected stays in sight. The user's zoom
 * counts only at rest.
 */
export function viewOf(
  canvas: Canvas,
  window: Size,
  zoom: Zoom,
  opened?: Opened,
  selected?: Readonly<Pick<Rect, 'y' | 'h'>>,
): View {
  if (!opened) return standingIn(canvas, restOf(canvas, window), zoom);
  const { kind, top } = opened;
  if (kind === 'menu') return standingIn(canvas, aboveMenu(canvas, window, top));
  if (kind === 'strip') return standingIn(canvas, aboveStrip(canvas, window, top));
  if (kind === 'textPanel' && isLow(window)) return standingIn(canvas, besidePanel(canvas, window));
  return standingIn(canvas, selected ? abovePanel(canvas, window, opened, selected) : restOf(canvas, window));
}

/** Keeps the zoomed canvas over the place where it rests. */
export function keepInPlace({ w, h }: Size, { scale, xOffset, yOffset }: Zoom): Zoom {
  const kept = (offset: number, length: number) => {
    const most = (length * (scale - 1)) / 2;
    return Math.max(-most, Math.min(offset, most));
  };
  return { scale, xOffset: kept(xOffset, w), yOffset: kept(yOffset, h) };
}
