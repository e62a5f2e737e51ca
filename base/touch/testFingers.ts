import { vi } from 'vitest';
import { cdp } from 'vitest/browser';

/** Where a finger is; without a number it is the one at this position of the list. */
export type Point = [x: number, y: number, finger?: number];

/** The time of touches, in seconds since 1970 while the clock stands; and how far it is ahead of ours. */
const hand = { stoppedAt: undefined as number | undefined, ahead: 0 };

/** From here on touches follow quickly, and timers wait for `vi.advanceTimersByTime`, however busy the machine is. */
export function stopClock(): void {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  hand.stoppedAt = Date.now() / 1000;
}

/** Lets time go on; what still waits happens at once. */
export function startClock(): void {
  if (vi.isFakeTimers()) vi.runOnlyPendingTimers();
  vi.useRealTimers();
  hand.stoppedAt = undefined;
}

export function send(method: string, values: object): Promise<void> {
  return (cdp() as unknown as { send(method: string, values: object): Promise<void> }).send(method, values);
}

/** The page lies in a frame, which may be drawn smaller than it is. */
export function inWindow([x, y]: Point): { x: number; y: number } {
  const frame = window.frameElement?.getBoundingClientRect();
  const scale = frame ? frame.width / innerWidth : 1;
  return { x: (frame?.left ?? 0) + x * scale, y: (frame?.top ?? 0) + y * scale };
}

/** The middle of what is drawn, in pixels of the window. */
export function middleOf(selector: string): [x: number, y: number] {
  const { left, top, width, height } = (document.querySelector(selector) as Element).getBoundingClientRect();
  return [left + width / 2, top + height / 2];
}

/** Puts fingers on the page, moves or lifts them, as a touchscreen does. Without points all are lifted. */
export function touch(type: 'Start' | 'Move' | 'End' | 'Cancel', ...points: Point[]): Promise<void> {
  if (hand.stoppedAt) hand.stoppedAt += 0.01;
  return send('Input.dispatchTouchEvent', {
    type: `touch${type}`,
    timestamp: (hand.stoppedAt ?? Date.now() / 1000) + hand.ahead,
    touchPoints: points.map((point, index) => ({ ...inWindow(point), id: point[2] ?? index })),
  });
}

export async function tapAt(point: Point): Promise<void> {
  await touch('Start', point);
  await touch('End');
}

/** Lets time pass for touches alone; afterwards a tap isn't the second one of a double tap, unless told otherwise. */
export function restHand(milliseconds = 1000): void {
  hand.ahead += milliseconds / 1000;
}

/** Ends when the page has dealt with the next click, such as the one that follows a touch. */
export function nextClick(): Promise<void> {
  const { port1, port2 } = new MessageChannel();
  addEventListener('click', () => port2.postMessage(''), { capture: true, once: true });
  return new Promise((resolve) => {
    port1.onmessage = () => resolve();
  });
}

/** Waits for what the page does by itself, on a busy machine too. */
export function eventually(check: () => void): Promise<void> {
  return vi.waitFor(check, 20_000);
}
