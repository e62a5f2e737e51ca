/**
 * No screen uses this: lit-html draws what is to be seen. Shows an element that `hide` has hidden; a bubbling event
 * "show" comes before.
 */
export function show(element: HTMLElement): void {
  element.dispatchEvent(new Event('show', { bubbles: true }));
  element.hidden = false;
}

/** Hides an element; a bubbling event "hide" comes before. */
export function hide(element: HTMLElement): void {
  element.dispatchEvent(new Event('hide', { bubbles: true }));
  element.hidden = true;
}
