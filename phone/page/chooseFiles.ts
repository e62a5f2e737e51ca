import { phoneLayer } from './layer';

/** In milliseconds. Only so long is another choice refused: a browser may say nothing of one that was left. */
const doubleTapTime = 1000;
/** When the choice that is open was asked for. */
let openSince = Number.NEGATIVE_INFINITY;

/**
 * Has the user choose files of the device that shows the page; none when he leaves. Takes attributes of the input. For the
 * second of two quick taps browsers would ask again once the first choice is made.
 */
export function chooseFiles(wanted: Record<string, string>): Promise<File[]> {
  if (performance.now() - openSince < doubleTapTime) return Promise.resolve([]);
  openSince = performance.now();
  const input = document.createElement('input');
  for (const [name, value] of Object.entries({ type: 'file', hidden: '', ...wanted }))
    input.setAttribute(name, value);
  // Some browsers forget an input that isn't in the page.
  phoneLayer().append(input);
  return new Promise((resolve) => {
    const end = () => {
      openSince = Number.NEGATIVE_INFINITY;
      resolve([...(input.files ?? [])]);
      input.remove();
    };
    input.addEventListener('change', end);
    input.addEventListener('cancel', end);
    input.click();
  });
}
