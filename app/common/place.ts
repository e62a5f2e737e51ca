import { opened } from '../../phone/page/backKey';
import { getObj, setObj } from './webStorage';

/** What had the focus on a page: by the name that screen readers say, since it may be drawn anew until it is needed. */
interface Place {
  page: string;
  control: string;
  /** whether it looked focused, as it does for a keyboard */
  focusVisible: boolean;
}

const nameOf = (control: Element) => control.ariaLabel ?? control.textContent.trim();

function presentPlace(): Place {
  const control = document.activeElement?.closest('main button');
  return {
    page: location.pathname,
    control: control ? nameOf(control) : '',
    focusVisible: control?.matches(':focus-visible') ?? false,
  };
}

const inReach = (selector: string) =>
  [...document.querySelectorAll<HTMLElement>(selector)].filter((element) => !element.closest('[inert]'));

/** Lets those who hear the page, or use a keyboard, begin at the heading of what it shows now. */
export function focusHeading(): void {
  const [heading] = inReach('main h1');
  if (!heading) return;
  heading.tabIndex = -1;
  heading.focus({ preventScroll: true, focusVisible: false });
}

function returnTo({ control, focusVisible }: Place): void {
  const known = inReach('main button').find((button) => nameOf(button) === control);
  if (known) known.focus({ focusVisible });
  else focusHeading();
}

/**
 * For a view that takes the place of the one before, as a page does; it is drawn right after. `close` shows the one
 * before again. Answers what closes the view and gives the focus back, as the back key does.
 */
export function openView(close: () => void): () => void {
  const before = presentPlace();
  const closeView = () => {
    if (!closed()) return;
    close();
    returnTo(before);
  };
  const closed = opened(closeView);
  queueMicrotask(focusHeading);
  return closeView;
}

/** The places that led to this page, one for each page on the way. */
const wayHere = () => getObj<Place[]>(sessionStorage, 'wayHere') ?? [];

/** Keeps the present place for the way back, unless this is the way back. */
export function leavePage(next: string): void {
  const way = wayHere();
  const known = way.findIndex(({ page }) => page === next);
  setObj(sessionStorage, 'wayHere', known < 0 ? [...way, presentPlace()] : way.slice(0, known + 1));
}

/** Begins a page at its heading or, on the way back, where it was left. */
export function enterPage(): void {
  const way = wayHere();
  const last = way.at(-1);
  if (last?.page !== location.pathname) {
    focusHeading();
    return;
  }
  setObj(sessionStorage, 'wayHere', way.slice(0, -1));
  returnTo(last);
}
