import type { Point } from '../model/geometry';
import './fingers';
import type { FingerEvent } from './fingers';
import type { Gesture } from './model/touches';

/** what is left of the speed after a millisecond */
const friction = 0.997;
/** pixels in a millisecond */
const slowest = 0.03;
/** The speed is that of the last so many milliseconds. */
const memory = 80;

type Trace = (Point & { time: number })[];

/** How fast a finger is, in pixels in a millisecond. */
function speedOf(trace: Trace): Point {
  const now = performance.now();
  const [first, last] = [trace.find(({ time }) => now - time < memory), trace.at(-1)];
  if (!first || !last || first === last) return { x: 0, y: 0 };
  const time = Math.max(now - first.time, 1);
  return { x: (first.x - last.x) / time, y: (first.y - last.y) / time };
}

/**
 * Lets the mouse, or any finger, drag the content of a scrolling element, with momentum. `held` tells when one takes
 * the content and when it has come to rest after that.
 */
export function scrollByDrag(
  element: HTMLElement,
  dragged: 'by mouse' | 'by fingers',
  held: (isHeld: boolean) => void,
): { halt(): void; stop(): void } {
  let isHeld = false;
  let frame = 0;

  const rest = () => {
    cancelAnimationFrame(frame);
    if (!isHeld) return;
    isHeld = false;
    glideToSnapPoint(element);
    held(false);
  };
  const roll = ({ x, y }: Point, since: number) => {
    if (Math.hypot(x, y) < slowest) {
      rest();
      return;
    }
    frame = requestAnimationFrame((now) => {
      const time = Math.max(now - since, 0);
      element.scrollBy({ left: x * time, top: y * time, behavior: 'instant' });
      roll({ x: x * friction ** time, y: y * friction ** time }, now);
    });
  };
  const scroll: Gesture<Trace, unknown> = {
    begin() {
      cancelAnimationFrame(frame);
      return [];
    },
    move(trace, { x, y }) {
      if (!isHeld) {
        isHeld = true;
        element.style.scrollSnapType = 'none';
        held(true);
      }
      const last = trace.at(-1);
      // Step by step: content that has reached its end, or was scrolled by others meanwhile, follows from there.
      if (last) element.scrollBy({ left: last.x - x, top: last.y - y, behavior: 'instant' });
      trace.push({ x, y, time: performance.now() });
    },
    end: (trace) => roll(speedOf(trace), performance.now()),
    cancel: rest,
  };

  const offer = (event: Event) => {
    const { target, isMouse, offers } = (event as FingerEvent).detail;
    // In a field the mouse selects text, or slides.
    if (target.matches('input, textarea') || (dragged === 'by mouse' && !isMouse)) return;
    offers.push({ fingers: 'one', gesture: scroll, item: element });
  };
  element.addEventListener('fingerdown', offer);
  if (dragged === 'by fingers') element.style.touchAction = 'none';
  return {
    halt: rest,
    stop() {
      rest();
      element.removeEventListener('fingerdown', offer);
    },
  };
}

/** Turned on again, snapping would jump to its place: this goes back and glides there. */
function glideToSnapPoint(element: HTMLElement): void {
  const { scrollLeft, scrollTop } = element;
  element.style.scrollSnapType = '';
  const snapped = { left: element.scrollLeft, top: element.scrollTop };
  if (snapped.left === scrollLeft && snapped.top === scrollTop) return;
  element.style.scrollSnapType = 'none';
  element.scrollTo({ left: scrollLeft, top: scrollTop, behavior: 'instant' });
  element.style.scrollSnapType = '';
  element.scrollTo({ ...snapped, behavior: 'smooth' });
}
