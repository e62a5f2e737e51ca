import { getParseIntInDec } from './numbers';

/** Degrees, and two shares in percent. */
export interface Hsl {
  h: number;
  s: number;
  l: number;
}

/** Whole numbers from 0 to 255. */
export interface Rgb {
  r: number;
  g: number;
  b: number;
}

/** The first three numbers of a colour text. */
function partsOf(color: string): [number, number, number] {
  const [first = 0, second = 0, third = 0] = (color.match(/\d+(\.\d+)?/g) ?? []).map(Number);
  return [first, second, third];
}

const share = (percent: number) => Math.min(Math.max(percent / 100, 0), 1);

export function hsl2rgb({ h, s, l }: Hsl): Rgb {
  const sextant = (((h / 60) % 6) + 6) % 6;
  const chroma = (1 - Math.abs(2 * share(l) - 1)) * share(s);
  const between = chroma * (1 - Math.abs((sextant % 2) - 1));
  const darkest = share(l) - chroma / 2;
  const [r, g, b] = (
    [
      [chroma, between, 0],
      [between, chroma, 0],
      [0, chroma, between],
      [0, between, chroma],
      [between, 0, chroma],
      [chroma, 0, between],
    ] as const
  )[Math.floor(sextant)] ?? [0, 0, 0];
  const channel = (value: number) => Math.round((value + darkest) * 255);
  return { r: channel(r), g: channel(g), b: channel(b) };
}

/** "hsl(120,100%,50%)" as "rgb(0,255,0)". */
export function hslStr2rgbSrt(color: string): string {
  const [h, s, l] = partsOf(color);
  const { r, g, b } = hsl2rgb({ h, s, l });
  return `rgb(${r},${g},${b})`;
}

/** The hue, saturation and lightness of a colour such as "rgb(0, 255, 0)", none rounded. */
export function rgb2hsl(color: string): Hsl {
  const [r, g, b] = partsOf(color).map((channel) => channel / 255) as [number, number, number];
  const [max, min] = [Math.max(r, g, b), Math.min(r, g, b)];
  const [sum, range] = [max + min, max - min];
  if (range === 0) return { h: 0, s: 0, l: 50 * sum };
  const sextant = max === r ? (g - b) / range : max === g ? 2 + (b - r) / range : 4 + (r - g) / range;
  return {
    h: sextant * 60 + (sextant < 0 ? 360 : 0),
    s: 100 * (range / (sum < 1 ? sum : 2 - sum)),
    l: 50 * sum,
  };
}

/** The text of a colour that was measured: "hsl(204, 69.87%,53.14%)". */
export function getHslString({ h, s, l }: Hsl): string {
  return `hsl(${Math.trunc(h)}, ${s}%,${l}%)`;
}

/** "rgb(0, 255, 0)" as "#00ff00". */
export function rgbToHex(color: string): string {
  return `#${partsOf(color)
    .map((channel) => channel.toString(16).padStart(2, '0'))
    .join('')}`;
}

/** The components of an "rgb(" or "rgba(" text; four, with "0" at the end, when nothing of the colour shows. */
export function rgbToRgbArray(color: string): string[] {
  return color.replace(/^rgba?\(|\)|\s/g, '').split(',');
}

/** An opacity from 0 to 1 as a whole percentage. */
export function percentOf(fraction: number | string): number {
  return Math.round(Number.parseFloat(String(fraction)) * 100);
}

/** A colour that may carry its opacity, taken apart: "rgba(10,20,30,0.4)" gives "rgb(10,20,30)" and 40. */
export function colorAndAlpha(color: string): { color: string; alpha?: number } {
  if (!color.includes('rgba(')) return { color };
  const [red, green, blue, alpha = '1'] = color.replace('rgba(', '').replace(')', '').split(',');
  return { color: `rgb(${red},${green},${blue})`, alpha: percentOf(alpha) };
}

/** A colour with the opacity that stands beside it: "rgb(10,20,30)" and 40 give "rgba(10,20,30,0.4)". */
export function getRGBColorInRGBA(color: string, alpha: number | string = 100): string {
  if (color.includes('#') || color.includes('rgba(')) return color;
  const parts = color.replace('rgb(', '').replace(')', '').trim();
  return parts ? `rgba(${parts},${getParseIntInDec(alpha) / 100})` : 'rgba(0,0,0,0)';
}
