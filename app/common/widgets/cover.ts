import { opened } from '../../../phone/page/backKey';

/** What covers the whole screen now; the last lies on top. */
const covers: HTMLElement[] = [];

/** Only the topmost cover can be reached, by finger, key or screen reader; and the phone's own keys. */
function update(): void {
  const top = covers.at(-1);
  for (const element of document.body.children) {
    if (element instanceof HTMLElement && element.localName !== 'phone-layer')
      element.inert = top !== undefined && element !== top;
  }
}

/**
 * Lets an element that lies in the page's body cover the screen: the focus goes into it and can't leave it, and
 * what lies below is out of reach. The back key runs `close`. When the window turns or changes its width, `layOut`
 * runs. Answers a function that ends all this and gives the focus back.
 */
export function coverScreen(element: HTMLElement, close: () => void, layOut?: () => void): () => void {
  const before = document.activeElement;
  let width = innerWidth;
  // A soft keyboard changes the height alone.
  const resized = () => {
    if (innerWidth === width) return;
    width = innerWidth;
    layOut?.();
  };
  covers.push(element);
  element.inert = false;
  element.tabIndex = -1;
  element.focus({ preventScroll: true });
  update();
  addEventListener('resize', resized);
  const closed = opened(close);
  return () => {
    const index = covers.indexOf(element);
    if (index < 0) return;
    covers.splice(index, 1);
    closed();
    update();
    removeEventListener('resize', resized);
    if (before instanceof HTMLElement && before.isConnected) before.focus({ preventScroll: true });
  };
}
