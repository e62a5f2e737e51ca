/** One finger (or the mouse's main button) from its touch to its end. */
export interface Finger {
  pointerId: number;
  /** where the touch began; all of its events go there */
  target: Element;
  startX: number;
  startY: number;
  /** present place in the window, in pixels */
  x: number;
  y: number;
  /** how many fingers touch the screen now */
  fingers: number;
}

/** `fingerdown`, `fingermove`, `fingerup` and `fingercancel` tell the touch itself, the others what it meant. */
export type FingerEventType =
  'fingerdown' | 'fingermove' | 'fingerup' | 'fingercancel' | 'tap' | 'doubletap' | 'taphold' | 'swipe';

/**
 * A bubbling event. `stopPropagation` keeps it from what lies around; `preventDefault` swallows the touch: no tap
 * and no click come of it.
 */
export type FingerEvent = CustomEvent<Finger>;

interface Touch extends Finger {
  startTime: number;
  hasTravelled: boolean;
  /** no other finger touched the screen meanwhile */
  isAlone: boolean;
  isSwallowed: boolean;
  holding: ReturnType<typeof setTimeout>;
}

const holdTime = 500;
const doubleTapTime = 300;
const swipeTime = 1000;
/** pixels that a finger may tremble and still tap */
const tremble = 10;
const swipeLength = 30;

const touches = new Map<number, Touch>();
let lastTap: { target: Element; x: number; y: number; time: number } | undefined;
let isClickSwallowed = false;
/** what was tapped, until the click that follows */
let tapped: Element | undefined;
/** whether the click under way belongs to a tap that was told already */
let isClickOfTap = false;

/** Tells an element of a touch, and answers whether somebody swallowed it. */
function tell(type: FingerEventType, touch: Finger): boolean {
  const { pointerId, target, startX, startY, x, y } = touch;
  const detail: Finger = { pointerId, target, startX, startY, x, y, fingers: touches.size };
  // An element that was removed under the finger can't pass its events on.
  const receiver = target.isConnected ? target : document.documentElement;
  return !receiver.dispatchEvent(new CustomEvent(type, { bubbles: true, cancelable: true, detail }));
}

function follow(touch: Touch, { clientX, clientY }: PointerEvent): void {
  touch.x = clientX;
  touch.y = clientY;
  if (Math.hypot(touch.x - touch.startX, touch.y - touch.startY) <= tremble) return;
  touch.hasTravelled = true;
  clearTimeout(touch.holding);
}

function begin(event: PointerEvent): void {
  isClickSwallowed = false;
  tapped = undefined;
  if (event.button !== 0 || !(event.target instanceof Element)) return;
  const { pointerId, target, clientX, clientY, timeStamp } = event;
  const touch: Touch = {
    pointerId,
    target,
    startX: clientX,
    startY: clientY,
    x: clientX,
    y: clientY,
    fingers: 1,
    startTime: timeStamp,
    hasTravelled: false,
    isAlone: touches.size === 0,
    isSwallowed: false,
    holding: setTimeout(() => {
      if (tell('taphold', touch)) touch.isSwallowed = true;
    }, holdTime),
  };
  touches.set(pointerId, touch);
  if (touches.size > 1) {
    for (const other of touches.values()) {
      other.isAlone = false;
      clearTimeout(other.holding);
    }
  }
  touch.isSwallowed = tell('fingerdown', touch);
}

function move(event: PointerEvent): void {
  const touch = touches.get(event.pointerId);
  if (!touch) return;
  // The mouse came back into the window after its button was let go outside.
  if (event.buttons === 0) {
    cancel(event);
    return;
  }
  follow(touch, event);
  // A drag takes every move for itself, but one that only trembles is a tap.
  if (tell('fingermove', touch) && touch.hasTravelled) touch.isSwallowed = true;
}

function end(event: PointerEvent): void {
  const touch = touches.get(event.pointerId);
  if (!touch) return;
  follow(touch, event);
  clearTimeout(touch.holding);
  touches.delete(event.pointerId);
  if (tell('fingerup', touch)) touch.isSwallowed = true;
  // With the mouse a click would follow even a drag.
  isClickSwallowed = touch.isSwallowed || touch.hasTravelled || !touch.isAlone;
  if (touch.isSwallowed || !touch.isAlone) return;
  if (touch.hasTravelled) {
    const length = Math.max(Math.abs(touch.x - touch.startX), Math.abs(touch.y - touch.startY));
    if (length >= swipeLength && event.timeStamp - touch.startTime <= swipeTime) tell('swipe', touch);
  } else {
    tap(touch, event.timeStamp);
  }
}

function tap(touch: Finger, time: number): void {
  const { target, x, y } = touch;
  const isSecond =
    lastTap?.target === target &&
    time - lastTap.time <= doubleTapTime &&
    Math.hypot(x - lastTap.x, y - lastTap.y) <= 2 * tremble;
  tapped = target;
  isClickSwallowed = tell('tap', touch);
  if (isSecond) tell('doubletap', touch);
  lastTap = isSecond ? undefined : { target, x, y, time };
}

function cancel({ pointerId }: PointerEvent): void {
  const touch = touches.get(pointerId);
  if (!touch) return;
  clearTimeout(touch.holding);
  touches.delete(pointerId);
  tell('fingercancel', touch);
}

/** The click that follows a touch may hit what the touch itself has just opened under the finger. */
function filterClick(event: MouseEvent): void {
  // Clicks of the keyboard count none.
  const touched = event.detail > 0 ? tapped : undefined;
  const target = event.target as Element;
  const isElsewhere = touched !== undefined && !touched.contains(target) && !target.contains(touched);
  isClickOfTap = touched !== undefined;
  tapped = undefined;
  if (!(isClickSwallowed || isElsewhere) || !event.isTrusted) return;
  isClickSwallowed = false;
  event.preventDefault();
  event.stopImmediatePropagation();
}

let isStarted = false;

function start(): void {
  if (isStarted) return;
  isStarted = true;
  document.addEventListener('pointerdown', begin, true);
  document.addEventListener('pointermove', move, true);
  document.addEventListener('pointerup', end, true);
  document.addEventListener('pointercancel', cancel, true);
  document.addEventListener('click', filterClick, true);
}

type Handler = (event: FingerEvent, element: HTMLElement) => void;

interface Registration {
  selector: string;
  handler: Handler;
}

const registrations = new WeakMap<EventTarget, Map<FingerEventType, Registration[]>>();

/** Passes an event up from the touched element, as if each element on the way had handlers of its own. */
function passUp(event: Event, root: EventTarget, list: Registration[]): void {
  let element = event.target as Element | null;
  for (; element; element = element === root ? null : element.parentElement) {
    for (const { selector, handler } of [...list]) {
      if (element.matches(selector)) handler(event as FingerEvent, element as HTMLElement);
    }
    if (event.cancelBubble) return;
  }
}

/**
 * Listens to touches of all elements below a root that fit a selector, also of those that are made later. Answers
 * a function that ends it.
 */
export function onFinger(
  root: Document | Element,
  type: FingerEventType,
  selector: string,
  handler: Handler,
): () => void {
  start();
  const types = registrations.get(root) ?? new Map<FingerEventType, Registration[]>();
  registrations.set(root, types);
  let list = types.get(type);
  if (!list) {
    const added: Registration[] = [];
    types.set(type, added);
    root.addEventListener(type, (event) => passUp(event, root, added));
    list = added;
  }
  const registration = { selector, handler };
  const kept = list;
  kept.push(registration);
  return () => {
    const index = kept.indexOf(registration);
    if (index >= 0) kept.splice(index, 1);
  };
}

/**
 * Listens to taps on controls. They also act on clicks that no touch came before: Enter, Space, a screen reader's.
 */
export function onTap(
  root: Document | Element,
  selector: string,
  handler: (element: HTMLElement) => void,
): () => void {
  const stop = onFinger(root, 'tap', selector, (_event, element) => handler(element));
  const act = (event: Event) => {
    const element = (event.target as Element).closest<HTMLElement>(selector);
    if (element && root.contains(element) && !isClickOfTap) handler(element);
  };
  root.addEventListener('click', act);
  return () => {
    stop();
    root.removeEventListener('click', act);
  };
}

/** Taps an element by code. */
export function sendTap(target: Element): void {
  const { left, top, width, height } = target.getBoundingClientRect();
  const [x, y] = [left + width / 2, top + height / 2];
  tell('tap', { pointerId: -1, target, startX: x, startY: y, x, y, fingers: 0 });
}
