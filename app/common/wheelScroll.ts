/** Scrolls the horizontal list under the mouse. Vertical ones are left to the browser. */
function turn(event: WheelEvent): void {
  const { defaultPrevented, ctrlKey, shiftKey, deltaX, deltaY } = event;
  if (defaultPrevented || ctrlKey || shiftKey || deltaX !== 0) return;
  for (const element of event.composedPath()) {
    if (!(element instanceof HTMLElement)) continue;
    const { overflowX, overflowY } = getComputedStyle(element);
    if (overflowY === 'auto') return;
    if (overflowX !== 'auto' || element.scrollWidth <= element.clientWidth) continue;
    event.preventDefault();
    element.scrollBy({ left: deltaY });
    return;
  }
}

/** Lets the mouse wheel scroll horizontal lists, too. Browsers do that only while Shift is pressed. */
export function scrollListsByWheel(): void {
  document.addEventListener('wheel', turn, { passive: false });
}
