import { fontStyle, type TextFont } from '../../base/model/fonts';
import { textPadding, wrappedLines } from '../../base/model/textLines';

const mostMeasures = 10_000;

/** A measure of words in a font that is taken once, however often it is asked for. */
export function remembered<Measure>(measure: (words: string, font: string) => Measure) {
  const measures = new Map<string, Measure>();
  // A family may have been missing altogether until now.
  document.fonts.addEventListener('loadingdone', () => measures.clear());
  return (words: string, font: string): Measure => {
    const key = `${font} ${words}`;
    const known = measures.get(key);
    if (known !== undefined) return known;
    const found = measure(words, font);
    if (measures.size > mostMeasures) measures.clear();
    // Until a font is loaded, another one steps in.
    if (document.fonts.check(font, words)) measures.set(key, found);
    return found;
  };
}

const pen = document.createElement('canvas').getContext('2d');

/** The width of a line, and how far its letters reach beyond that at either end: those of scripts do. */
export function measureLine(line: string, font: string): { width: number; reach: number } {
  if (!pen) return { width: 0, reach: 0 };
  if (pen.font !== font) pen.font = font;
  const { width, actualBoundingBoxLeft, actualBoundingBoxRight } = pen.measureText(line);
  return { width, reach: Math.max(0, actualBoundingBoxLeft, actualBoundingBoxRight - width) };
}

const known = remembered(measureLine);

/** Widths are found at one size: while a finger changes a text's size, the same words are asked for at each step. */
const knownSize = 100;

/** What measures lines of a look, in pixels of the display: their width, or how far their letters reach beyond it. */
export function ruler(look: TextFont, part: 'width' | 'reach' = 'width'): (line: string) => number {
  const font = fontStyle({ ...look, fontSize: knownSize });
  const scale = Math.round(look.fontSize) / knownSize;
  return (line) => known(line, font)[part] * scale;
}

/** The lines that a text has in a box of a width in pixels of the display, once its font is loaded. */
export function linesInBox(text: string, width: number, look: TextFont): string[] {
  return wrappedLines(text, width - 2 * textPadding(width, look.fontSize), ruler(look));
}
