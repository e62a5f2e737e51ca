import { type FingerEvent, onFinger } from './fingers';

export interface DragHandlers {
  /** Says whether the drag begins; false leaves the touch to others. */
  start?(event: FingerEvent, element: HTMLElement): boolean | undefined;
  move?(event: FingerEvent, element: HTMLElement): void;
  /** The finger left the screen. */
  end?(event: FingerEvent, element: HTMLElement): void;
  /** The phone took the touch away; what was moved goes back. */
  cancel?(element: HTMLElement): void;
}

/**
 * Drags the elements below a root that fit a selector, at once or after a hold. The finger may leave the element,
 * and the page doesn't scroll under it.
 */
export function onDrag(
  root: Document | Element,
  selector: string,
  begins: 'at once' | 'after hold',
  handlers: DragHandlers,
): () => void {
  let dragged: { element: HTMLElement; pointerId: number } | undefined;

  const begin = (event: FingerEvent, element: HTMLElement) => {
    if (dragged || handlers.start?.(event, element) === false) return;
    dragged = { element, pointerId: event.detail.pointerId };
    element.setPointerCapture(dragged.pointerId);
    if (begins === 'after hold') event.preventDefault();
  };
  const follow = (event: FingerEvent, act: (element: HTMLElement) => void) => {
    if (dragged?.pointerId !== event.detail.pointerId) return;
    event.stopPropagation();
    act(dragged.element);
  };
  // The events of a touch go to where it began, however far the finger is by now.
  const stops = [
    onFinger(root, begins === 'at once' ? 'fingerdown' : 'taphold', selector, begin),
    onFinger(root, 'fingermove', selector, (event) =>
      follow(event, (element) => {
        event.preventDefault();
        handlers.move?.(event, element);
      }),
    ),
    onFinger(root, 'fingerup', selector, (event) =>
      follow(event, (element) => {
        dragged = undefined;
        handlers.end?.(event, element);
      }),
    ),
    onFinger(root, 'fingercancel', selector, (event) =>
      follow(event, (element) => {
        dragged = undefined;
        handlers.cancel?.(element);
      }),
    ),
  ];

  // A finger scrolls unless its first move is refused. The menu of a long press would end the touch.
  const refuse = (event: Event) => {
    if (dragged) event.preventDefault();
  };
  root.addEventListener('touchmove', refuse, { passive: false });
  root.addEventListener('contextmenu', refuse);
  return () => {
    for (const stop of stops) stop();
    root.removeEventListener('touchmove', refuse);
    root.removeEventListener('contextmenu', refuse);
  };
}

/** Somewhere that a dragged item can be dropped. */
export interface DropArea {
  element: Element;
  enter?(item: HTMLElement): void;
  leave?(item: HTMLElement): void;
  drop(item: HTMLElement, event: FingerEvent): void;
}

export interface ItemDrag {
  /** where items can go now; of two that overlap, the later one counts */
  areas(): DropArea[];
  /** what follows the finger; a copy of the item unless told otherwise */
  ghost?(item: HTMLElement): HTMLElement;
  /** The item was let go outside every area. */
  miss?(item: HTMLElement): void;
}

function copyOf(item: HTMLElement): HTMLElement {
  const copy = item.cloneNode(true) as HTMLElement;
  const { width, height } = item.getBoundingClientRect();
  copy.removeAttribute('id');
  Object.assign(copy.style, { width: `${width}px`, height: `${height}px`, margin: '0' });
  return copy;
}

function contains({ element }: DropArea, x: number, y: number): boolean {
  const { left, right, top, bottom } = element.getBoundingClientRect();
  return x >= left && x < right && y >= top && y < bottom;
}

/** Lets items be carried from their list to other areas: hold one, and a copy of it follows the finger. */
export function carryItems(root: Document | Element, selector: string, drag: ItemDrag): () => void {
  let ghost: HTMLElement | undefined;
  let areas: DropArea[] = [];
  let over: DropArea | undefined;

  const place = ({ detail }: FingerEvent, item: HTMLElement) => {
    const now = areas.findLast((area) => contains(area, detail.x, detail.y));
    if (now !== over) {
      over?.leave?.(item);
      now?.enter?.(item);
      over = now;
    }
    if (ghost) ghost.style.translate = `calc(${detail.x}px - 50%) calc(${detail.y}px - 50%)`;
  };
  const finish = (item: HTMLElement) => {
    ghost?.remove();
    ghost = undefined;
    const area = over;
    over = undefined;
    area?.leave?.(item);
    return area;
  };
  return onDrag(root, selector, 'after hold', {
    start(event, item) {
      areas = drag.areas();
      ghost = drag.ghost?.(item) ?? copyOf(item);
      Object.assign(ghost.style, {
        position: 'fixed',
        left: '0',
        top: '0',
        zIndex: '10000',
        pointerEvents: 'none',
      });
      document.body.append(ghost);
      place(event, item);
      return true;
    },
    move: place,
    end(event, item) {
      place(event, item);
      const area = finish(item);
      if (area) area.drop(item, event);
      else drag.miss?.(item);
    },
    cancel(item) {
      finish(item);
      drag.miss?.(item);
    },
  });
}
