import { getParseIntInDec } from '../common/model/numbers';

/** The whole number at the start of a record's value; NaN when there is none. */
export function wholeNumber(value: unknown): number {
  return getParseIntInDec(typeof value === 'number' ? value : String(value));
}

/** A document inside a document, as displays take it. */
export function unescapeBrackets(markup: string): string {
  return markup.replaceAll('&lt;', '<').replaceAll('&gt;', '>');
}
