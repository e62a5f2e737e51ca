import { loaderObj } from '../common/widgets/busyOverlay';

/** Work that is done sooner doesn't darken the screen. */
const patience = 300;

/** Keeps every touch and the back key from the screen until some work is done. */
export async function whileBusy<Result>(work: Promise<Result>): Promise<Result> {
  loaderObj.showLoader({ alpha: 0, showImage: false });
  const darkening = setTimeout(() => loaderObj.showLoader({ interval: 150 }), patience);
  try {
    return await work;
  } finally {
    clearTimeout(darkening);
    loaderObj.hideLoader();
  }
}
