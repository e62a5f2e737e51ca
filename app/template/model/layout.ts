/*
 * The library of ready-made layouts, as its files hold them. Places are pixels of the display; colours are written
 * "255;255;255". Where a list would have one entry, the entry may stand alone.
 */

export interface LibraryRect {
  left: number;
  top: number;
  width: number;
  height: number;
}

export type OneOrMore<Part> = Part | Part[];

export function listOf<Part>(parts: OneOrMore<Part> | undefined): Part[] {
  if (parts === undefined) return [];
  return Array.isArray(parts) ? parts : [parts];
}

/** A menu board: columns of cells for dishes and prices, and a heading above them. */
export interface LibraryMenu {
  left: number;
  top: number;
  width: number;
  columns: { column: OneOrMore<{ width: number; rows: { row: OneOrMore<LibraryRect> } }> };
}

export interface LibraryFrame extends LibraryRect {
  /** degrees; only in free designs */
  rotate?: number;
  Menu?: LibraryMenu;
  header?: LibraryRect & { text: string };
}

export interface LibraryPicture extends LibraryRect {
  /** a file of the design's own folder */
  imagePath: string;
  rotate?: number;
}

export interface LibraryText extends LibraryRect {
  text: string;
  bgColor: string;
  bgAlpha: number;
  txtProp: {
    size: number;
    bold: 'true' | 'false';
    italic: 'true' | 'false';
    underline: 'true' | 'false';
    fontFamily: string;
    hAlign: string;
    vAlign: string;
    color: string;
    alpha: number;
  };
}

export interface LibraryEntry {
  /**
   * Orientation, number of frames, serial number, what it serves, series: "L_03_009_L(0_2[0_1])_I(3)_ALL" is a
   * landscape layout with three frames, for live TV with up to 2 pictures and 1 video or for information with 3
   * pictures.
   */
  id: string;
  /** the series of displays that can show it: "QKN|JVX" or "QKN" */
  Model: string;
  frame: OneOrMore<LibraryFrame>;

  // Free designs also have the following.
  /** whether its pictures came with the app or are downloaded */
  type?: 'Embedded' | 'Download';
  bgImage?: string | null;
  bgColor?: string;
  DecorativeImages?: { image: OneOrMore<LibraryPicture> };
  texts?: { textElm: OneOrMore<LibraryText> };
  stickers?: { sticker: OneOrMore<LibraryPicture> };
}

export interface LibraryDocument {
  templateRoot: { templates: { mode: 'landscape' | 'portrait'; template: LibraryEntry[] }[] };
}
