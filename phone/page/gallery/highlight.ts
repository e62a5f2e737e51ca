import type { Point } from '../../../base/model/geometry';
import type { HighlightedFrames } from '../../contract/gallery';
import type { Service } from '../service';

/** What the app hears while an item is held beside all frames. */
const nowhere = '-1';

/** Where the app says that items can be dropped, and how it hears of it. */
const targets = {
  frames: [] as HighlightedFrames['frames'],
  report: (_id: string) => {},
  clear: () => {},
};

/** The item that is dragged now, and what the app was told last. */
let held: { at: Point; told?: string } | undefined;

function contains({ data, angle = 0 }: HighlightedFrames['frames'][number], { x, y }: Point): boolean {
  const { x1, y1, x2, y2 } = data;
  const turn = (-angle * Math.PI) / 180;
  const [right, down] = [x - (x1 + x2) / 2, y - (y1 + y2) / 2];
  const across = right * Math.cos(turn) - down * Math.sin(turn);
  const along = right * Math.sin(turn) + down * Math.cos(turn);
  return Math.abs(across) <= (x2 - x1) / 2 && Math.abs(along) <= (y2 - y1) / 2;
}

/** The middle of the frame that counts first. */
export function firstPlace(): Point | undefined {
  const { x1 = 0, y1 = 0, x2 = 0, y2 = 0 } = targets.frames[0]?.data ?? {};
  return targets.frames.length > 0 ? { x: (x1 + x2) / 2, y: (y1 + y2) / 2 } : undefined;
}

/** Tells the app which frame an item is held over: at first, and whenever that changes. */
export function holdOver(at: Point): void {
  const id = targets.frames.find((frame) => contains(frame, at))?.id ?? nowhere;
  const isNews = id !== held?.told;
  held = { at, told: id };
  if (isNews) targets.report(id);
}

/** Nothing is dragged any more. */
export function endHolding(): void {
  held = undefined;
  targets.clear();
}

export const showHighlitedFrame: Service = ([wanted], succeed, fail) => {
  const { frames } = wanted as HighlightedFrames;
  Object.assign(targets, { frames, report: succeed, clear: () => fail('') });
  // The canvas may have moved under the item.
  if (held) holdOver(held.at);
};
