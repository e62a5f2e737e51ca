function fits(element: HTMLElement): boolean {
  return element.scrollHeight <= element.clientHeight && element.scrollWidth <= element.clientWidth;
}

/**
 * The largest whole font size in pixels at which the content of an element fits it: not above the present one and
 * not below 5. The element stays as it is.
 */
export function getRightFontSize(element: HTMLElement): number {
  const { style } = element;
  const before = style.fontSize;
  let size = Math.round(Number.parseFloat(getComputedStyle(element).fontSize));
  while (size > 5 && !fits(element)) {
    size--;
    style.fontSize = `${size}px`;
  }
  style.fontSize = before;
  return size;
}

export interface FontRange {
  maxFontPixels: number;
  /** Every size down to the one above this is tried. */
  minFontPixels: number;
}

/** Gives the text block in an element the largest font size at which it fits the element. */
export function autoFontSize(element: HTMLElement, { maxFontPixels, minFontPixels }: FontRange): void {
  const block = element.firstElementChild;
  if (!(block instanceof HTMLElement)) return;
  let size = maxFontPixels;
  const isTooLarge = () =>
    Math.max(block.offsetHeight, block.scrollHeight) > element.clientHeight ||
    Math.max(block.offsetWidth, block.scrollWidth) > element.clientWidth;
  block.style.fontSize = `${size}px`;
  while (size - 1 > minFontPixels && isTooLarge()) {
    size--;
    block.style.fontSize = `${size}px`;
  }
}
