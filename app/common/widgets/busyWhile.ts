import { loaderObj, lockScreen } from './busyOverlay';

/** What is done sooner, in milliseconds, doesn't darken the screen. */
export const patience = 300;

/** Shows the busy overlay until some work is done, if that takes a while. */
export async function busyWhile<Result>(work: Promise<Result>, interval = 150): Promise<Result> {
  const darkening = setTimeout(() => loaderObj.showLoader({ interval }), patience);
  try {
    return await work;
  } finally {
    clearTimeout(darkening);
    loaderObj.hideLoader();
  }
}

/** The same, but nothing can be touched from the start. */
export function lockedWhile<Result>(work: Promise<Result>): Promise<Result> {
  lockScreen();
  return busyWhile(work);
}
