import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { root } from '../prepare.mjs';

/** Left, top, width and height in percent of the screen. @typedef {readonly [number, number, number, number]} Box */

export const size = { width: 1080, height: 1920 };

export const colors = {
  paper: '#f6f4ef',
  surface: '#ffffff',
  ink: '#17343b',
  line: '#dcd8cd',
  soft: '#9db4b9',
  accent: '#c2410c',
  sun: '#ffd27d',
  leaf: '#7fa58b',
};

export const x = (/** @type {number} */ percent) => Math.round(percent * size.width) / 100;
export const y = (/** @type {number} */ percent) => Math.round(percent * size.height) / 100;

/** @param {Box} box @param {string} fill */
export const area = ([left, top, width, height], fill, radius = 0, more = '') =>
  `<rect x="${x(left)}" y="${y(top)}" width="${x(width)}" height="${y(height)}" rx="${radius}" fill="${fill}" ${more}/>`;

/** An icon around a place. @param {string} name @param {number} left @param {number} top */
export function icon(name, left, top, color = colors.ink, length = 66) {
  const file = readFileSync(join(root, `node_modules/lucide-static/icons/${name}.svg`), 'utf8');
  const drawing = file.slice(file.indexOf('>', file.indexOf('<svg')) + 1, file.lastIndexOf('</svg>'));
  const move = `translate(${x(left) - length / 2} ${y(top) - length / 2}) scale(${length / 24})`;
  return `<g transform="${move}" fill="none" stroke="${color}" stroke-width="1.9" stroke-linecap="round" stroke-linejoin="round">${drawing}</g>`;
}

/** Bars in place of a text that the help doesn't write. @param {Box} box */
export const words = ([left, top, width, height], color = colors.soft) =>
  area([left, top, width, height], color, y(height) / 2);

/** A round button. @param {string} name @param {number} left @param {number} top */
export const roundButton = (name, left, top, fill = colors.accent, radius = 62) =>
  `<circle cx="${x(left)}" cy="${y(top)}" r="${radius}" fill="${fill}"/>${icon(name, left, top, '#fff')}`;

/** A photo: sun, hills, sky. @param {Box} box */
export function photo([left, top, width, height], sky = '#bcd5d6', radius = 14) {
  const [l, t, w, h] = [x(left), y(top), x(width), y(height)];
  const id = `photo${l}-${t}`.replaceAll('.', '_');
  const hill = (/** @type {string} */ path, /** @type {string} */ fill) =>
    `<path transform="translate(${l} ${t}) scale(${w / 100} ${h / 100})" d="${path}" fill="${fill}"/>`;
  return `<clipPath id="${id}">${area([left, top, width, height], '#000', radius)}</clipPath><g clip-path="url(#${id})">
    ${area([left, top, width, height], sky)}
    <circle cx="${l + w * 0.74}" cy="${t + h * 0.3}" r="${Math.min(w, h) * 0.13}" fill="${colors.sun}"/>
    ${hill('M0 100V72L30 44l26 28 16-14 28 24v18z', colors.leaf)}${hill('M0 100V86q30-16 60-4t40 2v16z', '#4f7f74')}
  </g>`;
}

/** The four steps of a wizard. @param {number} current */
function steps(current) {
  const line = `<path d="M${x(35)} ${y(10.1)}H${x(65)}" stroke="${colors.soft}" stroke-width="6"/>`;
  const dots = [1, 2, 3, 4].map((step) => {
    const fill = step === current ? colors.accent : step < current ? colors.ink : colors.surface;
    const rim = step > current ? colors.soft : fill;
    return `<circle cx="${x(25 + step * 10)}" cy="${y(10.1)}" r="24" fill="${fill}" stroke="${rim}" stroke-width="6"/>`;
  });
  return line + dots.join('');
}

/** Home and the place of the title. */
export const header = () =>
  area([0, 0, 100, 100], colors.paper) +
  area([0, 0, 100, 7.6], colors.surface) +
  area([0, 7.6, 100, 0.15], colors.line) +
  icon('house', 7, 3.8);

/** The steps, with the ways back and on. @param {number} current */
export const stepBar = (current) =>
  steps(current) + (current > 1 ? icon('chevron-left', 20, 10.1) : '') + icon('chevron-right', 80, 10.1);

/** What custom design has in place of the steps. @param {string[]} icons @param {string} [last] */
export const customBar = (icons, last) =>
  icons.map((name, index) => icon(name, 13 + index * 14, 12)).join('') + (last ? icon(last, 93, 12) : '');

/** The place for a design, with one on it. @param {Box} box @param {string} [inside] */
export function canvas([left, top, width, height], inside) {
  /** @type {(l: number, t: number, w: number, h: number) => Box} */
  const part = (l, t, w, h) => [
    left + (l * width) / 100,
    top + (t * height) / 100,
    (w * width) / 100,
    (h * height) / 100,
  ];
  const design =
    photo(part(4, 7, 50, 86)) +
    words(part(60, 16, 33, 9), colors.accent) +
    [34, 48, 62].map((line) => words(part(60, line, line === 62 ? 20 : 33, 5))).join('') +
    area(part(60, 77, 22, 13), colors.sun, 16);
  return area([left, top, width, height], colors.surface, 8) + (inside ?? design);
}

/** Undo, redo and the preview. */
export const previewBar = (left = 46) =>
  icon('undo-2', left, 83.6) + icon('redo-2', left + 8, 83.6) + icon('eye', 93, 83.6);

/** The bar at the bottom: something at the left, the main button, and what opens the content browser. */
export const bottomBar = (/** @type {{ left?: string, hasButton?: boolean }} */ { left, hasButton }) =>
  area([0, 87.6, 100, 12.4], colors.ink) +
  (left ? icon(left, 8, 93, '#fff') : '') +
  (hasButton ? area([16, 89.3, 63, 7.4], colors.accent, 40) : '') +
  icon('menu', 90, 93, '#fff');

/** A button over the whole width at the bottom. */
export const mainButton = () => area([6, 88.4, 88, 7.4], colors.accent, 40);

/** The content browser: an icon over each name. @param {string[]} icons */
export const browser = (icons, lefts = [11, 31, 50, 69]) =>
  area([0, 90.2, 100, 9.8], '#0e2429') +
  icons.map((name, index) => icon(name, lefts[index] ?? 0, 94, '#d5dfe1')).join('');

/** Text options: a panel over the bar with a button for each menu. */
export function textOptions() {
  const rows = [63, 72.4, 82.1].map((top) => area([0, top, 100, 0.12], colors.line));
  const swatches = [
    [77.6, colors.ink],
    [87.6, colors.sun],
  ].map(
    ([top, color]) =>
      `<circle cx="${x(91)}" cy="${y(Number(top))}" r="30" fill="${color}" stroke="${colors.line}" stroke-width="4"/>`,
  );
  return (
    area([0, 54, 100, 38], colors.surface) +
    rows.join('') +
    icon('chevron-right', 94, 58.6, colors.soft, 54) +
    icon('minus', 66, 67.6, colors.ink, 54) +
    words([73, 67, 11, 1.2], colors.ink) +
    icon('plus', 91, 67.6, colors.ink, 54) +
    swatches.join('') +
    area([0, 92, 100, 8], '#0e2429') +
    ['type', 'align-center', 'layers-2', 'copy', 'trash-2']
      .map((name, index) => icon(name, 10 + index * 20, 96, index === 0 ? colors.sun : '#d5dfe1'))
      .join('')
  );
}

/** The seven days' columns, as their names stand. */
const column = (/** @type {number} */ day) => 16.8 + day * 11.67;

/** The week with its time bars. @param {number} top @param {number} bottom @param {number} [selected] */
export function week(top, bottom, selected) {
  const lines = Array.from({ length: 7 }, (_, day) =>
    area([column(day), top, 0.25, bottom - top], colors.line),
  );
  const hours = Array.from({ length: 7 }, (_, index) => top + 3 + (index * (bottom - top - 4)) / 6).map(
    (line) => words([4, line, 9, 0.8]),
  );
  const bars = [
    [0, 40, 66, colors.accent],
    [1, 38, 58, '#3598db'],
    [2, 44, 74, '#27ae61'],
    [3, 38, 58, '#3598db'],
    [4, 44, 74, '#27ae61'],
    [5, 38, 58, '#3598db'],
    [6, 52, 76, '#8d44ad'],
  ].map(([day, from, to, color]) => {
    const start = Math.max(Number(from), top + 2);
    const height = Math.min(Number(to), bottom - 2) - start;
    if (height < 4) return '';
    return area(
      [column(Number(day)) + 1, start, 9.8, height],
      String(color),
      12,
      day === selected ? '' : 'opacity=".8"',
    );
  });
  const handles =
    selected === undefined
      ? ''
      : [40, 66]
          .map(
            (top) =>
              `<circle cx="${x(column(selected) + 5.9)}" cy="${y(top)}" r="26" fill="#fff" stroke="${colors.accent}" stroke-width="10"/>`,
          )
          .join('');
  return (
    area([0, top, 100, bottom - top], colors.surface) +
    lines.join('') +
    hours.join('') +
    bars.join('') +
    handles
  );
}

/** The button that opens the panel of designs and playlists. */
export const weekFoot = () =>
  area([0, 91.6, 100, 8.4], colors.surface) +
  area([12, 92.9, 76, 5.8], colors.accent, 56) +
  icon('plus', 28, 95.8, '#fff') +
  words([34, 95.1, 38, 1.4], '#fff');

/** Displays to choose from. `up` as the labels have it. */
export function displays(up = 0) {
  const rows = [36, 46, 56].map((top, index) => {
    const middle = top - up + 3.4;
    const isChosen = index === 0;
    const box = area(
      [88.5, middle - 1.8, 6.6, 3.7],
      isChosen ? colors.accent : colors.surface,
      14,
      `stroke="${isChosen ? colors.accent : colors.soft}" stroke-width="6" ${index === 2 ? 'opacity=".4"' : ''}`,
    );
    return (
      area([0, top - up + 8.6, 100, 0.12], colors.line) +
      box +
      (isChosen ? icon('check', 91.8, middle, '#fff', 54) : '')
    );
  });
  return area([0, 34.6 - up, 100, 30], colors.surface) + rows.join('') + mainButton();
}
