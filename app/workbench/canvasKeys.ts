/** Lets the keyboard choose what it has reached on the canvas, by its id. */
export function onCanvasKeys(choose: (owner: string) => void): void {
  document.addEventListener('keydown', (event) => {
    const { key, target, repeat } = event;
    const owner = target instanceof HTMLElement ? target.dataset.owner : undefined;
    if (!owner || repeat || (key !== 'Enter' && key !== ' ')) return;
    event.preventDefault();
    choose(owner);
  });
}
