import { convertCharToEscapeCode, convertEscapeCodeToChar } from '../../../../base/model/markupText';
import { convertToDblDigit, getParseIntInDec } from '../../../../base/model/numbers';

// Values of the editor as documents write them, each beside its way back.

export function getDurationInHrMinSec(seconds: number): string {
  const whole = Math.trunc(seconds);
  return [whole / 3600, (whole / 60) % 60, whole % 60].map(convertToDblDigit).join(':');
}

export const timeText = (seconds: number) => `${getDurationInHrMinSec(seconds)}.00`;

export function getDurationInSecs(time: string): number {
  const [hours = 0, minutes = 0, seconds = 0] = time.split(':').map((part) => getParseIntInDec(part) || 0);
  return hours * 3600 + minutes * 60 + seconds;
}

/** "rgb(255,0,255)" as "255;0;255"; an opacity is left out. */
export function changeColorFormat(color: string): string {
  return (color.match(/\d+(\.\d+)?/g) ?? []).slice(0, 3).join(';');
}

/** A typed text as markup, in one line. */
export function markupOf(text: string): string {
  return convertCharToEscapeCode(text.trimEnd()).replaceAll('\n', '<br>');
}

export function textOfMarkup(markup: string): string {
  return convertEscapeCodeToChar(markup.replaceAll('<br>', '\n').replaceAll('&nbsp;', ' '));
}

/** A number that was read, or the usual one where there is none. */
export function numberOr(usual: number, value: unknown): number {
  const read = Number.parseFloat(String(value));
  return Number.isNaN(read) ? usual : read;
}
