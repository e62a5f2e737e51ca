import { isWhite } from '../../base/model/markupText';

/**
 * No screen uses this: all colours of the menus have an outline in their styles. Paints a colour swatch; a white one
 * gets an outline so that it stays visible.
 */
export function setBGaddStokeIfBgWhite(swatch: HTMLElement, color: string): void {
  swatch.style.backgroundColor = color;
  swatch.style.boxShadow = isWhite(color) ? '0 0 0 1px #C3C3C3' : '';
}
