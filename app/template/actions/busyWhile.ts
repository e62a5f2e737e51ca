import { loaderObj } from '../../common/widgets/busyOverlay';

/** What is done sooner shows no busy overlay. */
const patience = 300;

/** Keeps the user from the screen while something is awaited, and shows that it goes on. */
export async function busyWhile(work: Promise<unknown>): Promise<void> {
  const busy = setTimeout(() => loaderObj.showLoader(), patience);
  await work.finally(() => {
    clearTimeout(busy);
    loaderObj.hideLoader();
  });
}
