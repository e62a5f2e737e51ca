import { failureText } from '../../base/model/failureText';
import { phoneLayer } from './layer';

const shortest = 2000;
const longest = 6000;
const perCharacter = 60;

/** what is shown, for the next page: a phone's notices stay when the screen changes */
const kept = 'phoneNotice';

let toast: HTMLElement | undefined;
let hiding: ReturnType<typeof setTimeout> | undefined;

/** A short notice over the screen; a new one takes the place of the last, an empty one only takes that away. */
export function showToast(message = ''): void {
  if (!toast) {
    toast = document.createElement('output');
    toast.className = 'toast';
    phoneLayer().append(toast);
  }
  const shown = toast;
  clearTimeout(hiding);
  shown.classList.remove('shown');
  sessionStorage.setItem(kept, message);
  if (message === '') return;
  shown.textContent = String(message);
  // Reading a size lets the browser notice the change, so that a repeated notice comes in anew.
  void shown.offsetWidth;
  shown.classList.add('shown');
  const time = Math.min(longest, Math.max(shortest, shown.textContent.length * perCharacter));
  hiding = setTimeout(showToast, time);
}

/** Shows the notice that was there when the last page ended. */
export function showKeptToast(): void {
  const message = sessionStorage.getItem(kept);
  if (message) showToast(message);
}

/** Tells the user when something fails that he waits for. */
export const orTell = <Result>(work: Promise<Result>): Promise<Result> =>
  work.catch((error: Error) => {
    showToast(failureText(error));
    throw error;
  });
