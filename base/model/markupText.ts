/** A typed text in the form in which designs keep it. */
export function convertCharToEscapeCode(str: string): string {
  return str.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('>', '&gt;');
}

/** The text as it was typed. "&amp;" comes last, else a typed "&lt;" would come back as "<". */
export function convertEscapeCodeToChar(str: string): string {
  return str.replace(/&lt;/gi, '<').replace(/&gt;/gi, '>').replace(/&amp;/gi, '&');
}

/** The text without the line breaks at its end, and then without the blanks around it. */
export function replaceLastBrOfText(text: string): string {
  let rest = text;
  while (rest.slice(-4).toLowerCase() === '<br>') rest = rest.slice(0, -4).trim();
  return rest;
}

/** Whether a colour such as "rgb(255, 255, 255)" is white, whatever its opacity. */
export function isWhite(color: string): boolean {
  return color.split('255').length > 3;
}
