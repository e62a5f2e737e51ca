import { ref } from 'lit-html/directives/ref.js';
import type { PreviewRecord } from '../../contract/preview';

/** A preview as long as it is open. */
export interface Show {
  record: PreviewRecord;
  isIOS: boolean;
  /** All that moves ends with it. */
  ended: AbortSignal;
}

/** Hands over an element once it stands in the page. */
export const whenShown = (begin: (element: HTMLElement) => void) =>
  ref((element) => {
    if (element instanceof HTMLElement) queueMicrotask(() => begin(element));
  });

/** Does something now and again and again. */
export function every(milliseconds: number, ended: AbortSignal, act: () => void): void {
  act();
  const timer = setInterval(act, milliseconds);
  ended.addEventListener('abort', () => clearInterval(timer));
}

/** Fails when the preview ends first. */
export function waitFor(milliseconds: number, ended: AbortSignal): Promise<void> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(resolve, milliseconds);
    ended.addEventListener('abort', () => {
      clearTimeout(timer);
      reject(ended.reason);
    });
  });
}
