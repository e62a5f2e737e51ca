/** The whole number at the start of a value ("12px" gives 12); NaN when there is none. */
export function getParseIntInDec(value: number | string | undefined): number {
  return typeof value === 'number' ? Math.trunc(value) : Number.parseInt(value ?? '', 10);
}

/** A whole number in two digits; nothing below 1 counts. */
export function convertToDblDigit(value: number | string): string {
  const number = getParseIntInDec(value);
  return number > 0 ? String(number).padStart(2, '0') : '00';
}
