import type { Size } from '../../../base/model/geometry';

/** Sizes of a modal dialog in whole pixels. */
export interface DialogSize {
  /** of the box, its footer and the content */
  width: number;
  /** above and below the content */
  padding: number;
  /** of the content and the buttons */
  fontSize: number;
  footerHeight: number;
  buttonHeight: number;
  /** Without the line of 2 pixels before each but the first; none when the buttons find their widths themselves. */
  buttonWidths: number[];
  contentHeight: number;
  height: number;
  left: number;
  top: number;
}

/** The line between two buttons, and above them all. */
const line = 2;
/** A thumb hits the buttons of a low window, too. */
const leastFooter = 46;
/** between the dialog and the ends of its room */
const margin = 8;

/** Whole widths that fill a width; the first ones take what is left over. */
function share(width: number, count: number): number[] {
  const free = width - (count - 1) * line;
  const least = Math.floor(free / count);
  return Array.from({ length: count }, (_, index) => least + (index < free % count ? 1 : 0));
}

/**
 * Sizes and places a dialog by the window, the number of its buttons and the height that its content takes. With
 * the phone's gallery open the dialog keeps to the part of the window above it.
 */
export function calPopUpDim(
  window: Size,
  buttonCount: number,
  contentNeed: number,
  isGalleryOpen = false,
): DialogSize {
  const part = (share: number) => Math.round(share * window.h);
  const width = Math.round(0.86 * window.w);
  const footerHeight = Math.max(part(0.082), leastFooter);
  const buttonHeight = footerHeight - line;
  const room = isGalleryOpen ? 0.55 * window.h : window.h;
  const greatest = Math.min(part(0.8), Math.floor(room) - footerHeight - 2 * margin);
  const contentHeight = Math.min(Math.max(contentNeed, part(0.22)), greatest);
  const height = contentHeight + footerHeight;
  return {
    width,
    padding: part(0.04),
    fontSize: Math.round(0.4 * buttonHeight),
    footerHeight,
    buttonHeight,
    buttonWidths: buttonCount <= 3 ? share(width, buttonCount) : [],
    contentHeight,
    height,
    left: Math.round((window.w - width) / 2),
    top: Math.round((room - height) / 2),
  };
}
