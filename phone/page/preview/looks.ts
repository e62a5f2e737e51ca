import { html, type TemplateResult } from 'lit-html';
import { unsafeSVG } from 'lit-html/directives/unsafe-svg.js';
import type { Rect } from '../../../base/model/geometry';

interface Placed {
  PositionX: number;
  PositionY: number;
  Width: number;
  Height: number;
  Rotation?: number;
}

/** Places something within its frame, in pixels of the display. */
export function placeStyle({ x, y, w, h }: Rect, rotation = 0): string {
  return `left: ${x}px; top: ${y}px; width: ${w}px; height: ${h}px; rotate: ${rotation}deg`;
}

export const rectOf = ({ PositionX, PositionY, Width, Height }: Placed): Rect => ({
  x: PositionX,
  y: PositionY,
  w: Width,
  h: Height,
});

export const styleOf = (placed: Placed) => placeStyle(rectOf(placed), placed.Rotation ?? 0);

/** A colour such as "255;0;255" as CSS writes it. */
export function cssColor(color: string, opacity = 100): string {
  const [r = 0, g = 0, b = 0] = (color.match(/\d+/g) ?? []).map(Number);
  return `rgb(${r} ${g} ${b} / ${opacity}%)`;
}

/** What a text of the record says. Nothing of its markup takes effect. */
export function plainText(markup: string): string {
  const holder = document.createElement('template');
  holder.innerHTML = markup.replace(/<br ?\/?>/gi, '\n');
  return holder.content.textContent ?? '';
}

/** What stands for something that can't be shown here, or not at all. */
export const sign = (icon: string, name: string): TemplateResult =>
  html`<div class="sign">${unsafeSVG(icon)}<span>${name}</span></div>`;

/** Shows the sign that lies below something that has failed. */
export function showSign({ target }: Event): void {
  (target as Element).parentElement?.classList.add('failed');
}
