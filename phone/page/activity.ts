import { ON_PAUSE, ON_RESUME } from '../contract/codes';

/** Tells when the app goes to the background and when it comes back. */
export function listenToActivity(report: (event: number) => void): void {
  document.addEventListener('visibilitychange', () => report(document.hidden ? ON_PAUSE : ON_RESUME));
}
