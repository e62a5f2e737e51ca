import { isTextField } from './keyboard';

/** Pictures and links stay where they are: otherwise a click on one would be lost if the mouse moves. */
function refuseDrag(event: DragEvent): void {
  const [dragged] = event.composedPath();
  if (dragged instanceof Element && dragged.matches('img, a')) event.preventDefault();
}

/** Browsers open a file, picture or link that is dropped on a page, some of them in place of the page. */
function refuseDrop(event: DragEvent): void {
  const { dataTransfer, target } = event;
  if (!dataTransfer || (isTextField(target) && !dataTransfer.types.includes('Files'))) return;
  event.preventDefault();
  dataTransfer.dropEffect = 'none';
}

/** Limits the browser's own drag and drop to text, which can be dropped into text fields. */
export function limitNativeDrags(): void {
  document.addEventListener('dragstart', refuseDrag);
  document.addEventListener('dragover', refuseDrop);
  document.addEventListener('drop', refuseDrop);
}
