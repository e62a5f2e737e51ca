import { decodeCodes, encodeCodes } from './encodings';

/**
 * The values that a screen's address hands over, decoded. A "+" is a plus, not a blank; all that follows the
 * first "=" of a pair is its value.
 */
export function readQuery(address: string): Record<string, string> {
  const start = address.indexOf('?');
  if (start < 0) return {};
  const pairs = address
    .slice(start + 1)
    .split('&')
    .filter((pair) => pair.includes('='));
  return Object.fromEntries(
    pairs.map((pair) => {
      const end = pair.indexOf('=');
      return [pair.slice(0, end), decodeCodes(pair.slice(end + 1))];
    }),
  );
}

/** The end of an address that `readQuery` reads; empty when there is nothing to hand over. */
export function writeQuery(values: Record<string, string | number | boolean>): string {
  const pairs = Object.entries(values).map(([name, value]) => `${name}=${encodeCodes(String(value))}`);
  return pairs.length > 0 ? `?${pairs.join('&')}` : '';
}
