/** pixels that the mouse moves before it drags the content */
const tremble = 5;
/** what is left of the speed after each frame */
const friction = 0.95;
/** pixels in a frame */
const slowest = 0.5;
/** Held still for so many milliseconds, the content no longer rolls on. */
const stillness = 60;

/**
 * Lets the mouse drag the content of a scrolling element as a finger does, with momentum. `held` tells when it
 * takes the content and when it has let it come to rest.
 */
export function scrollByMouse(
  element: HTMLElement,
  held: (isHeld: boolean) => void,
): { halt(): void; stop(): void } {
  let last: { x: number; y: number } | undefined;
  let speed = { x: 0, y: 0 };
  let movedAt = 0;
  let isDragging = false;
  let frame = 0;

  const rest = () => {
    cancelAnimationFrame(frame);
    frame = 0;
    if (!isDragging) return;
    isDragging = false;
    glideToSnapPoint(element);
    held(false);
  };
  const roll = () => {
    element.scrollBy({ left: speed.x, top: speed.y, behavior: 'instant' });
    speed = { x: speed.x * friction, y: speed.y * friction };
    if (Math.hypot(speed.x, speed.y) < slowest) rest();
    else frame = requestAnimationFrame(roll);
  };

  const listening = new AbortController();
  const { signal } = listening;
  const down = (event: PointerEvent) => {
    rest();
    if (event.pointerType === 'mouse' && event.button === 0) last = { x: event.clientX, y: event.clientY };
  };
  const move = (event: PointerEvent) => {
    if (!last) return;
    const step = { x: last.x - event.clientX, y: last.y - event.clientY };
    if (!isDragging) {
      if (Math.hypot(step.x, step.y) < tremble) return;
      isDragging = true;
      element.style.scrollSnapType = 'none';
      held(true);
    }
    last = { x: event.clientX, y: event.clientY };
    speed = step;
    movedAt = event.timeStamp;
    element.scrollBy({ left: step.x, top: step.y, behavior: 'instant' });
  };
  const up = (event: PointerEvent) => {
    if (event.timeStamp - movedAt > stillness) speed = { x: 0, y: 0 };
    if (last && isDragging) roll();
    last = undefined;
  };
  element.addEventListener('pointerdown', down, { signal });
  document.addEventListener('pointermove', move, { signal });
  document.addEventListener('pointerup', up, { signal });
  document.addEventListener('pointercancel', up, { signal });
  return {
    halt: rest,
    stop() {
      rest();
      listening.abort();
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
