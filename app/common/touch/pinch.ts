export interface Point {
  x: number;
  y: number;
}

export interface PinchHandlers {
  /** `scale` is 1 when the pinch begins; the last call of a pinch is final. */
  pinch?(scale: number, centre: Point, isFinal: boolean): void;
  panStart?(centre: Point): void;
  panMove?(centre: Point): void;
  panEnd?(centre: Point): void;
}

/** pixels that a finger moves before it pans */
const tremble = 10;
/** a trackpad's pinch has no end of its own */
const wheelPause = 200;

/** Recognises pinches and pans on an element: two fingers, one finger, the mouse, a trackpad. */
export function onPinch(element: HTMLElement, handlers: PinchHandlers): () => void {
  const points = new Map<number, Point>();
  let firstDistance = 0;
  let scale = 1;
  let panFrom: Point | undefined;
  let isPanning = false;

  const centre = (): Point => {
    const all = [...points.values()];
    const middle = (axis: 'x' | 'y') => all.reduce((sum, point) => sum + point[axis], 0) / all.length;
    return { x: middle('x'), y: middle('y') };
  };
  const distance = (): number => {
    const [first, second] = [...points.values()];
    return first && second ? Math.hypot(first.x - second.x, first.y - second.y) : 0;
  };
  const endPan = () => {
    if (isPanning) handlers.panEnd?.(centre());
    isPanning = false;
    panFrom = undefined;
  };

  const down = (event: PointerEvent) => {
    if (event.button !== 0 || points.size === 2) return;
    if (points.size === 1) endPan();
    points.set(event.pointerId, { x: event.clientX, y: event.clientY });
    element.setPointerCapture(event.pointerId);
    if (points.size === 1) panFrom = centre();
    else firstDistance = Math.max(distance(), 1);
    scale = 1;
  };
  const move = (event: PointerEvent) => {
    if (!points.has(event.pointerId)) return;
    points.set(event.pointerId, { x: event.clientX, y: event.clientY });
    const now = centre();
    if (points.size === 2) {
      scale = distance() / firstDistance;
      handlers.pinch?.(scale, now, false);
    } else if (isPanning) {
      handlers.panMove?.(now);
    } else if (panFrom && Math.hypot(now.x - panFrom.x, now.y - panFrom.y) > tremble) {
      isPanning = true;
      handlers.panStart?.(now);
    }
  };
  // After a pinch the finger that is left doesn't pan: it would make the picture jump.
  const up = (event: PointerEvent) => {
    if (!points.has(event.pointerId)) return;
    if (points.size === 2) handlers.pinch?.(scale, centre(), true);
    else endPan();
    points.delete(event.pointerId);
  };

  let wheelEnd: ReturnType<typeof setTimeout> | undefined;
  let wheelScale = 1;
  const wheel = (event: WheelEvent) => {
    // Browsers tell a trackpad's pinch as a wheel with the control key.
    if (!event.ctrlKey) return;
    event.preventDefault();
    const at = { x: event.clientX, y: event.clientY };
    wheelScale *= Math.exp(-event.deltaY / 100);
    handlers.pinch?.(wheelScale, at, false);
    clearTimeout(wheelEnd);
    wheelEnd = setTimeout(() => {
      handlers.pinch?.(wheelScale, at, true);
      wheelScale = 1;
    }, wheelPause);
  };

  const listening = new AbortController();
  const { signal } = listening;
  element.style.touchAction = 'none';
  element.addEventListener('pointerdown', down, { signal });
  element.addEventListener('pointermove', move, { signal });
  element.addEventListener('pointerup', up, { signal });
  element.addEventListener('pointercancel', up, { signal });
  element.addEventListener('wheel', wheel, { signal, passive: false });
  return () => {
    listening.abort();
    element.style.touchAction = '';
  };
}
