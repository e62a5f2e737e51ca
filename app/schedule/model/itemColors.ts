import { colorList } from './colors';

/** Which colours a schedule has given to what it plays. */
export interface ItemColors {
  /** where in the palette the next item looks first */
  index: number;
  used: string[];
  /** those of items that have no bars any more */
  freed: string[];
}

const last = colorList.length - 1;

function nextColor(colors: ItemColors, shown: string[]): string {
  if (colors.index === last) {
    const freed = colors.freed.shift();
    if (freed) return freed;
    colors.index = 0;
  }
  const isTaken = (color: string) => shown.includes(color) || colors.used.includes(color);
  if (shown.includes(colorList[colors.index] as string)) {
    while (colors.index < last && isTaken(colorList[colors.index] as string)) colors.index++;
    // The palette is used up.
    if (colors.index === last) colors.index = 0;
  }
  return colorList[colors.index] as string;
}

/** Takes a colour for an item that has none yet, where `shown` are those on the week. */
export function takeColor(colors: ItemColors, shown: string[]): string {
  const color = nextColor(colors, shown);
  colors.used.push(color);
  return color;
}
