import { getParseIntInDec } from '../../base/model/numbers';

/** The whole number at the start of a record's value; NaN when there is none. */
export function wholeNumber(value: unknown): number {
  return getParseIntInDec(typeof value === 'number' ? value : String(value));
}

/** A document inside a document, as designs keep it. */
export function escapeBrackets(markup: string): string {
  return markup
    .replace(/[\r\n]+/g, '')
    .replaceAll('<', '&lt;')
    .replaceAll('>', '&gt;');
}

/** The same as displays take it. */
export function unescapeBrackets(markup: string): string {
  return markup.replaceAll('&lt;', '<').replaceAll('&gt;', '>');
}

/** "10;20;30" as a page writes it; no colour stays none. */
export function changeToRgb(color: string): string {
  return color && `rgb(${color.replaceAll(';', ',')})`;
}

// How a text stands in its box, by a document's codes.
const across = ['left', 'center', 'right'];
const down = ['top', 'middle', 'bottom'];

const codeIn = (words: string[], word: string) => Math.max(words.indexOf(word), 0);
export const acrossCode = (word: string) => codeIn(across, word);
export const downCode = (word: string) => codeIn(down, word);
export const acrossWord = (code: unknown) => across[Number(code)] ?? 'left';
export const downWord = (code: unknown) => down[Number(code)] ?? 'top';
