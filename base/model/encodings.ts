/** Percent-encodes a text; half a surrogate pair, which has no code, becomes U+FFFD. */
export function encodeCodes(text: string): string {
  return encodeURIComponent(text.replace(/\p{Surrogate}/gu, '\uFFFD'));
}

const codeOfCharacter =
  /%[0-7][\da-f]|%[cd][\da-f]%[89ab][\da-f]|%e[\da-f](?:%[89ab][\da-f]){2}|%f[0-4](?:%[89ab][\da-f]){3}/gi;

/** Undoes percent-encoding; a "%" that begins no valid code stays as it is. */
export function decodeCodes(text: string): string {
  return text.replace(codeOfCharacter, (code) => {
    try {
      return decodeURIComponent(code);
    } catch {
      return code;
    }
  });
}

/** The form in which the databases hold names: every byte but ASCII letters and digits is percent-encoded. */
export function encodeData(text: string): string {
  return encodeCodes(text).replace(
    /[-_.!~*'()]/g,
    (mark) => `%${mark.charCodeAt(0).toString(16).toUpperCase()}`,
  );
}

/** Reads what `encodeData` wrote; a damaged text gives the empty one. */
export function decodeData(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return '';
  }
}

/** No screen uses this: `encodeData` is what databases hold. The UTF-16 units of a text as hexadecimal numbers. */
export function ascii_to_hexa(text: string, separator: string): string {
  return text
    .split('')
    .map((unit) => unit.charCodeAt(0).toString(16))
    .join(separator);
}

/** No screen uses this either. Reads what `ascii_to_hexa` wrote; a piece that holds no number gives the unit 0. */
export function hex_to_ascii(hexadecimal: string, separator: string): string {
  return hexadecimal
    .split(separator)
    .map((piece) => String.fromCharCode(Number.parseInt(piece, 16)))
    .join('');
}
