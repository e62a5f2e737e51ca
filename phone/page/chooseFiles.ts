import { phoneLayer } from './layer';

/** Has the user choose files of the device that shows the page; none when he leaves. */
export function chooseFiles(wanted: {
  accept: string;
  multiple?: boolean;
  capture?: string;
}): Promise<File[]> {
  const input = document.createElement('input');
  Object.assign(input, { type: 'file', hidden: true, ...wanted });
  // Some browsers forget an input that isn't in the page.
  phoneLayer().append(input);
  return new Promise((resolve) => {
    const end = () => {
      resolve([...(input.files ?? [])]);
      input.remove();
    };
    input.addEventListener('change', end);
    input.addEventListener('cancel', end);
    input.click();
  });
}
