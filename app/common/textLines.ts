import { textPadding, wrappedLines } from './model/textLines';

/** A font, its size in pixels of the display. */
export interface TextFont {
  fontSize: number;
  fontFamily: string;
  fontBold: boolean;
  fontItalic: boolean;
}

/** The font as canvases and styles take it. Families that are bold or italic themselves need nothing more. */
export function fontStyle({ fontSize, fontFamily, fontBold, fontItalic }: TextFont): string {
  const family = fontFamily.toLowerCase();
  const style = fontItalic && !family.includes('italic') ? 'italic ' : '';
  const weight = fontBold && !family.includes('bold') ? 'bold ' : '';
  return `${style}${weight}${Math.round(fontSize)}px ${JSON.stringify(fontFamily)}`;
}

const pen = document.createElement('canvas').getContext('2d');

/** How wide a line of text is, in pixels of its font size. */
export function measureLine(line: string, font: string): number {
  if (!pen) return 0;
  if (pen.font !== font) pen.font = font;
  return pen.measureText(line).width;
}

/** The lines that a text has in a box of a width in pixels of the display, once its font is loaded. */
export function linesInBox(text: string, width: number, look: TextFont): string[] {
  const font = fontStyle(look);
  return wrappedLines(text, width - 2 * textPadding(width, look.fontSize), (line) => measureLine(line, font));
}
