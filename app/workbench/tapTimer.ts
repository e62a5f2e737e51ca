import type { Point } from '../../base/model/geometry';
import type { Finger } from '../../base/touch/fingers';

export type Tap = Pick<Finger, 'x' | 'y' | 'isMouse'>;

/** A tap that a second one may still turn into a double tap. */
interface PendingTap {
  at: Point;
  timeout: ReturnType<typeof setTimeout>;
  finish(): void;
}

/** One timer for the whole canvas: the second tap of a double tap may hit another target than the first. */
export interface TapTimer {
  pending?: PendingTap | undefined;
}

/** The time for the second tap of a double tap, in milliseconds. */
const doubleTapTime = 400;

/** How far apart the two taps of a double tap may be, in pixels. */
const reach = { mouse: 10, finger: 40 };

/** Cancels a pending tap. */
export function forgetTap(timer: TapTimer): void {
  clearTimeout(timer.pending?.timeout);
  timer.pending = undefined;
}

/**
 * Runs `doubleTap` if a tap nearby is pending, otherwise `tap`. `tap` returns what is left to do if no second tap
 * follows, or undefined if it can't become a double tap.
 */
export function tapOrDoubleTap(
  timer: TapTimer,
  at: Tap,
  tap: () => (() => void) | undefined,
  doubleTap: () => void,
): void {
  const { pending } = timer;
  const near = at.isMouse ? reach.mouse : reach.finger;
  forgetTap(timer);
  if (pending && Math.hypot(at.x - pending.at.x, at.y - pending.at.y) <= near) {
    doubleTap();
    return;
  }
  pending?.finish();
  const finish = tap();
  if (!finish) return;
  const timeout = setTimeout(() => {
    timer.pending = undefined;
    finish();
  }, doubleTapTime);
  timer.pending = { at, timeout, finish };
}
