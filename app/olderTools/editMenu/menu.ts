import type { Rect } from '../../../base/model/geometry';
import type { ItemKind, ReportedName } from '../model/menuItems';
import type { MenuFrame, MenuPlace } from '../model/menuPlace';

/** What the menu reads of a text box. Other elements have none of it. */
export interface MenuText {
  fontSize?: number;
  fontFamily?: string;
  hAlign?: string;
  vAlign?: string;
}

/** All that the menu wants to know of the editor in which it stands. */
export interface MenuEditor {
  getTextObjectFromId(id: string): MenuText | undefined;
  getInnerFrameForId(frameId: string): MenuFrame | undefined;
  /** the zoom of the canvas */
  getCurrentStageScale(): number;
  /** where menus should stand, in pixels of the page */
  getTamberMenuBoundingRect(): Rect;
  /** names of the fonts that texts can have */
  getFonts(): string[];
}

export type Value = string | number | boolean;

/** The open menu; there is one at most. Whoever changes it asks for a new drawing. */
export interface Menu {
  cover: HTMLElement;
  element: HTMLElement;
  items: ItemKind[];
  /** in pixels, also that of the entries of lists */
  itemWidth: number;
  place: MenuPlace;
  /** the item whose panel is open */
  open?: ItemKind | undefined;
  /** what was known of the element's text when that opened */
  text: MenuText;
  /** Its picture is being cropped. */
  isCropping: boolean;
  draw(): void;
  report(name: ReportedName, value: Value): void;
}

export function rangeInput(label: string, min: number, max: number): HTMLInputElement {
  const input = document.createElement('input');
  Object.assign(input, { type: 'range', min, max, ariaLabel: label });
  return input;
}
