import type { Point, Rect, Size } from '../../../../base/model/geometry';

const evenly = (value: number) => Math.round(value) & ~1;

/** Where the canvas stands in the window, for a display of the given size; all four values are even. */
export function calculateMainFrameRect(lfdSize: Size, window: Size): Rect {
  const aspect = lfdSize.w / lfdSize.h;
  const size = { w: evenly(window.w * 0.853), h: evenly(window.h * 0.51) };
  if (aspect > 1) size.h = evenly(size.w / aspect);
  else size.w = evenly(size.h * aspect);
  return { x: evenly((window.w - size.w) / 2), y: evenly((window.h - size.h) / 2), ...size };
}

function converted({ x, y, w, h }: Rect, from: Size, to: Size): Rect {
  const [across, down] = [to.w / from.w, to.h / from.h];
  return {
    x: Math.round(x * across),
    y: Math.round(y * down),
    w: Math.round(w * across),
    h: Math.round(h * down),
  };
}

/** A rectangle of the display as one of the canvas. Each value is rounded by itself: edges may be a pixel off. */
export function relRectForFrmOrgRect(canvas: Size, lfdSize: Size, rect: Rect): Rect {
  return converted(rect, lfdSize, canvas);
}

/** A rectangle of the canvas as one of the display. */
export function orgRectFrmRelRect(canvas: Size, lfdSize: Size, rect: Rect): Rect {
  return converted(rect, canvas, lfdSize);
}

/** Where the canvas stands in the window; it is zoomed about its middle and then moved by the offsets. */
export interface View extends Point {
  scale: number;
  xOffset: number;
  yOffset: number;
}

const originOf = (view: View, canvas: Size): Point => ({
  x: view.x + view.xOffset - (canvas.w * (view.scale - 1)) / 2,
  y: view.y + view.yOffset - (canvas.h * (view.scale - 1)) / 2,
});

/** A point of the window as one of the canvas. */
export function canvasPoint(view: View, canvas: Size, { x, y }: Point): Point {
  const origin = originOf(view, canvas);
  return { x: (x - origin.x) / view.scale, y: (y - origin.y) / view.scale };
}

/** A point of the canvas as one of the window. */
export function windowPoint(view: View, canvas: Size, { x, y }: Point): Point {
  const origin = originOf(view, canvas);
  return { x: origin.x + x * view.scale, y: origin.y + y * view.scale };
}
