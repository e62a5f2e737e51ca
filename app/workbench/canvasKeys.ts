import { onPress } from '../../base/touch/fingers';

/** Lets the user select the focused object of the canvas with Enter, Space or a screen reader. */
export function onCanvasKeys(choose: (owner: string) => void): void {
  const objects = '[data-owner]';
  onPress(document, objects, ({ dataset }) => choose(dataset.owner ?? ''));
  document.addEventListener('keydown', (event) => {
    const { key, target, repeat } = event;
    if (!(target instanceof HTMLElement && target.matches(objects))) return;
    if (repeat || (key !== 'Enter' && key !== ' ')) return;
    event.preventDefault();
    target.click();
  });
}
