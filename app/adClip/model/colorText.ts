import { getParseIntInDec } from '../../../base/model/numbers';

/** A colour as the engine writes it, "(red,green,blue,opacity in per cent)", taken apart; nothing of an empty one. */
export function readColorText(color: string): { rgb: string; alpha: number } | undefined {
  if (color.trim() === '') return undefined;
  const [red, green, blue, alpha] = color
    .replace(/rgba|[()]/g, '')
    .split(',')
    .map(getParseIntInDec);
  return { rgb: `rgb(${red},${green},${blue})`, alpha: alpha ?? 100 };
}

/** The other way round. */
export function writeColorText(color: string, alpha: number): string {
  if (color === '') return '(0,0,0,0)';
  const parts = /^rgb\((.*)\)$/.exec(color)?.[1];
  return parts === undefined ? color.replace('rgba', '') : `(${parts},${alpha})`;
}
