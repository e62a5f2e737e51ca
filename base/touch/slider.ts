import './fingers';
import type { FingerEvent } from './fingers';

export interface SliderHandlers {
  start?(value: number): void;
  change?(value: number): void;
  stop?(value: number): void;
}

/**
 * Reports how a range input is moved. A finger or the mouse starts when it touches and stops when it lets go, the
 * keyboard does both at each key.
 */
export function onSlide(input: HTMLInputElement, handlers: SliderHandlers): () => void {
  let isHeld = false;
  let isMoving = false;

  const start = () => {
    if (isMoving) return;
    isMoving = true;
    handlers.start?.(input.valueAsNumber);
  };
  const stop = () => {
    if (!isMoving) return;
    isMoving = false;
    handlers.stop?.(input.valueAsNumber);
  };
  const release = () => {
    if (!isHeld) return;
    isHeld = false;
    // The browser settles the last value after the finger is gone.
    setTimeout(stop);
  };

  const listening = new AbortController();
  const { signal } = listening;
  input.addEventListener(
    'fingerdown',
    (event) => {
      if ((event as FingerEvent).detail.isStray) return;
      isHeld = true;
      start();
    },
    { signal },
  );
  for (const type of ['fingerup', 'fingercancel']) input.addEventListener(type, release, { signal });
  input.addEventListener(
    'input',
    () => {
      start();
      handlers.change?.(input.valueAsNumber);
    },
    { signal },
  );
  input.addEventListener(
    'change',
    () => {
      if (!isHeld) stop();
    },
    { signal },
  );
  return () => listening.abort();
}
