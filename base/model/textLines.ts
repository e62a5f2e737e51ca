/** Scripts that are written without blanks between words. */
const withoutBlanks =
  /[\p{Script_Extensions=Han}\p{Script_Extensions=Hiragana}\p{Script_Extensions=Katakana}\p{Script=Thai}]/u;
/** Marks that stay with what stands before them, and those that stay with what follows. */
const closing = /^[\p{Pe}\p{Pf}\p{M}!%,.:;?°·‥…、。々〻ゝゞヽヾー！％，．：；？｡､･ｰๆฯ]/u;
const opening = /[\p{Ps}\p{Pi}]$/u;

const words = new Intl.Segmenter(undefined, { granularity: 'word' });
const letters = new Intl.Segmenter(undefined, { granularity: 'grapheme' });

/** Takes a text apart where a line may end, by a language's words or, if need be, letters. */
function partsOf(text: string, segmenter: Intl.Segmenter): string[] {
  const parts: string[] = [];
  for (const { segment } of segmenter.segment(text)) {
    const last = parts.at(-1);
    const isOne =
      last !== undefined &&
      (closing.test(segment) || opening.test(last) || !withoutBlanks.test(last + segment));
    if (isOne) parts[parts.length - 1] += segment;
    else parts.push(segment);
  }
  return parts;
}

/** Breaks one paragraph. */
function linesOfParagraph(paragraph: string, fits: (line: string) => boolean): string[] {
  const lines: string[] = [];
  let line = '';
  /** Puts a part where it fits: behind what the line holds, or else on the next one. */
  const put = (part: string, isFirst: boolean) => {
    if (isFirst || fits(line + part)) line += part;
    else {
      lines.push(line);
      line = part;
    }
  };
  for (const [index, word] of paragraph.split(' ').entries()) {
    if (!withoutBlanks.test(word)) put(word, index === 0);
    else
      for (const part of partsOf(word, words)) {
        if (fits(part)) put(part, line === '');
        else for (const letter of partsOf(part, letters)) put(letter, line === '');
      }
    line += ' ';
  }
  return [...lines, line];
}

/**
 * The lines of a text in a box. They end after the last word that fits; a word that is wider than the box stays whole,
 * but where a language writes no blanks it goes on in the next line.
 */
export function wrappedLines(text: string, width: number, measure: (line: string) => number): string[] {
  const fits = (line: string) => measure(line) <= width;
  const lines = text.split('\n').flatMap((paragraph) => linesOfParagraph(paragraph, fits));
  return lines.map((line) => line.trim());
}

/** What a text's box leaves free at the left and at the right, in pixels of the display like the font size. */
export function textPadding(width: number, fontSize: number): number {
  return Math.max(Math.round(0.02 * width), fontSize > 120 ? 12 : 6);
}
