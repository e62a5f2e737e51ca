import type { Point } from '../model/geometry';
import { isCalm } from './calm';
import { scrollByDrag } from './dragScroll';

export interface ScrollerHandlers {
  started?(): void;
  /** The content stands still, after momentum and snapping. */
  ended?(): void;
}

export interface Scroller {
  offset(): Point;
  /** Scrolls at once or with a glide; ends when the content stands still. */
  scrollTo(target: Partial<Point>, glide?: boolean): Promise<void>;
  stop(): void;
}

/** Content stands still when nothing has moved it for so many milliseconds. */
const stillness = 120;

/** On a busy page a glide may begin late. One that hasn't begun after so many milliseconds isn't coming. */
const patience = 1000;

/**
 * Reports on an element that scrolls by itself, and lets the mouse drag its content as a finger does. Momentum,
 * snap points, wheel and keys are the browser's. A browser scrolls one element at a time: where several are turned at
 * once, fingers drag them as the mouse does.
 */
export function makeScroller(
  element: HTMLElement,
  handlers: ScrollerHandlers = {},
  dragged: 'by mouse' | 'by fingers' = 'by mouse',
): Scroller {
  let isMoving = false;
  let isHeld = false;
  let resting: ReturnType<typeof setTimeout> | undefined;
  let frame = 0;
  /** until when a glide may still begin */
  let awaited = 0;
  const waiting: (() => void)[] = [];

  /** or as near to it as the content reaches */
  const isAt = ({ x, y }: Point) => {
    const { scrollLeft, scrollTop, scrollWidth, scrollHeight, clientWidth, clientHeight } = element;
    const [right, bottom] = [scrollWidth - clientWidth, scrollHeight - clientHeight];
    const [left, top] = [Math.min(Math.max(x, 0), right), Math.min(Math.max(y, 0), bottom)];
    return Math.abs(scrollLeft - left) < 1 && Math.abs(scrollTop - top) < 1;
  };
  const rest = () => {
    if (isHeld) return;
    if (performance.now() < awaited) {
      restSoon();
      return;
    }
    if (isMoving) handlers.ended?.();
    isMoving = false;
    for (const done of waiting.splice(0)) done();
  };
  const stayAwake = () => {
    clearTimeout(resting);
    cancelAnimationFrame(frame);
  };
  const restSoon = () => {
    stayAwake();
    // On a busy page the next frame, and the movement in it, may come this late.
    resting = setTimeout(() => {
      frame = requestAnimationFrame(rest);
    }, stillness);
  };
  const scrolled = () => {
    if (!isMoving) handlers.started?.();
    isMoving = true;
    awaited = 0;
    restSoon();
  };
  const hold = (held: boolean) => {
    isHeld = held;
    restSoon();
  };
  const drag = scrollByDrag(element, dragged, hold);

  const listening = new AbortController();
  const { signal } = listening;
  element.addEventListener('scroll', scrolled, { signal });
  element.addEventListener('touchstart', () => hold(true), { passive: true, signal });
  for (const end of ['touchend', 'touchcancel']) element.addEventListener(end, () => hold(false), { signal });
  return {
    offset: () => ({ x: element.scrollLeft, y: element.scrollTop }),
    scrollTo({ x = element.scrollLeft, y = element.scrollTop }, glide = true) {
      drag.halt();
      awaited = isAt({ x, y }) ? 0 : performance.now() + patience;
      element.scrollTo({ left: x, top: y, behavior: glide && !isCalm() ? 'smooth' : 'instant' });
      return new Promise((resolve) => {
        waiting.push(resolve);
        restSoon();
      });
    },
    stop() {
      stayAwake();
      drag.stop();
      listening.abort();
    },
  };
}
