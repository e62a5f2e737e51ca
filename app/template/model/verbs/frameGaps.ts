import type { Design } from '../design';

/** Closes the gaps of one pixel that frames of a layout get when they are scaled to the canvas. */
export function adjustFrameRects(design: Design): void {
  const frames = Object.values(design.innerFrames);
  const { w, h } = design.mainFrame;
  const xs = new Set([0, w, ...frames.map(({ x }) => x)]);
  const ys = new Set([0, h, ...frames.map(({ y }) => y)]);
  const correction = (end: number, edges: Set<number>) => {
    if (edges.has(end)) return 0;
    if (edges.has(end + 1)) return 1;
    return edges.has(end - 1) ? -1 : 0;
  };
  for (const frame of frames) {
    frame.w += correction(frame.x + frame.w, xs);
    frame.h += correction(frame.y + frame.h, ys);
  }
}
