import { phoneLayer } from './layer';

/** Has the user choose files of the device that shows the page; none when he leaves. Takes attributes of the input. */
export function chooseFiles(wanted: Record<string, string>): Promise<File[]> {
  const input = document.createElement('input');
  for (const [name, value] of Object.entries({ type: 'file', hidden: '', ...wanted }))
    input.setAttribute(name, value);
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
