import { textPadding, wrappedLines } from '../../base/model/textLines';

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

const mostMeasures = 10_000;
const measures = new Map<string, number>();
// A family may have been missing altogether until now.
document.fonts.addEventListener('loadingdone', () => measures.clear());

/** Measures words in a font once, however often they are asked for. */
export function measureOnce(words: string, font: string, measure: (words: string, font: string) => number) {
  const key = `${font} ${words}`;
  const known = measures.get(key);
  if (known !== undefined) return known;
  const found = measure(words, font);
  if (measures.size > mostMeasures) measures.clear();
  // Until a font is loaded, another one steps in.
  if (document.fonts.check(font, words)) measures.set(key, found);
  return found;
}

/** Widths are found at one size: while a finger changes a text's size, the same words are asked for at each step. */
const knownSize = 100;

/** What measures lines of a look, in pixels of the display. */
export function ruler(look: TextFont): (line: string) => number {
  const font = fontStyle({ ...look, fontSize: knownSize });
  const scale = Math.round(look.fontSize) / knownSize;
  return (line) => measureOnce(line, font, measureLine) * scale;
}

/** The lines that a text has in a box of a width in pixels of the display, once its font is loaded. */
export function linesInBox(text: string, width: number, look: TextFont): string[] {
  return wrappedLines(text, width - 2 * textPadding(width, look.fontSize), ruler(look));
}
