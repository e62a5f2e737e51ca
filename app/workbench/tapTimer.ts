/**
 * One timer for all of the canvas: a tap means something only when no second one follows in time, on whatever target.
 */
export interface TapTimer {
  pending?: ReturnType<typeof setTimeout> | undefined;
}

/** Milliseconds in which a second tap makes the first one a double tap. */
export const patience = { element: 200, canvas: 400, handle: 350 };

/** Has a tap that still waits do nothing. */
export function forgetTap(timer: TapTimer): void {
  clearTimeout(timer.pending);
  timer.pending = undefined;
}

/** Lets the first tap do its work after a while, or the second one do its own at once. */
export function tapOrDoubleTap(
  timer: TapTimer,
  milliseconds: number,
  tap: () => void,
  doubleTap: () => void,
): void {
  const isSecond = timer.pending !== undefined;
  forgetTap(timer);
  if (isSecond) {
    doubleTap();
    return;
  }
  timer.pending = setTimeout(() => {
    timer.pending = undefined;
    tap();
  }, milliseconds);
}
