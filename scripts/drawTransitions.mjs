import { mkdir } from 'node:fs/promises';
import { join } from 'node:path';
import sharp from 'sharp';
import { root } from './prepare.mjs';
import { svgPicture } from './svg.mjs';

/*
 * Draws the tiles of the ways in which a slideshow changes its pictures: each stands half-way, the new picture orange.
 * Run it with `node scripts/drawTransitions.mjs`.
 */

const side = 160;
const folder = join(root, 'app/resource/img/icon_transition_l');

const [ground, former, coming] = ['#dbe7e7', '#8fb0b3', '#d9622b'];

/** @param {number} x @param {number} y @param {number} w @param {number} h */
const box = (x, y, w, h, color = coming, more = '') =>
  `<rect x="${x}" y="${y}" width="${w}" height="${h}" fill="${color}" ${more}/>`;

/** The picture before: hills under a sun. */
const hills = `${box(0, 0, side, side, former)}
  <circle cx="116" cy="44" r="14" fill="${ground}"/>
  <path d="M0 130 48 76l34 36 22-22 56 56v14H0z" fill="#6d9195"/>`;

/** An arrow about the middle of the tile that points to the right, turned and moved. */
const arrow = (turn = 0, x = 80, y = 80, size = 1) =>
  `<path d="M-20 0h38M4-16 20 0 4 16" transform="translate(${x} ${y}) rotate(${turn}) scale(${size})"
    fill="none" stroke="#fff" stroke-width="9" stroke-linecap="round" stroke-linejoin="round"/>`;

/** Something that comes from the left, turned so that it comes from another side. */
const from = (/** @type {number} */ turn, /** @type {string} */ drawing) =>
  `<g transform="rotate(${turn} 80 80)">${drawing}</g>`;

const wipe = `${box(0, 0, 88, side)}${arrow(0, 44)}`;
const fade = `
  <defs><linearGradient id="fade"><stop offset="0" stop-color="${coming}"/><stop offset="1" stop-color="${coming}" stop-opacity="0"/></linearGradient></defs>
  ${box(0, 0, 150, side, 'url(#fade)')}${arrow(0, 48)}`;
const corners = [45, 135, 225, 315];

/** @type {Record<string, string>} */
const drawings = {
  none: box(0, 0, side, side, ground),
  cut_black_fade: `${box(0, 0, side, side, '#17343b')}${box(26, 26, 108, 108, coming, 'opacity="0.55" rx="8"')}`,
  shortfade_east: hills + from(0, fade),
  shortfade_south: hills + from(90, fade),
  shortfade_west: hills + from(180, fade),
  shortfade_north: hills + from(270, fade),
  wipe_east: hills + from(0, wipe),
  wipe_south: hills + from(90, wipe),
  wipe_west: hills + from(180, wipe),
  wipe_north: hills + from(270, wipe),
  curtain: `${hills}${box(36, 0, 88, side)}${arrow(180, 58, 80, 0.7)}${arrow(0, 102, 80, 0.7)}`,
  quadrant: hills + [16, 96].flatMap((x) => [16, 96].map((y) => box(x, y, 48, 48))).join(''),
  zoom_up: `${hills}${box(34, 34, 92, 92)}${corners.map((turn) => from(turn, arrow(0, 104, 80, 0.5))).join('')}`,
  swiss: hills + [0, 108].flatMap((x) => [0, 108].map((y) => box(x, y, 52, 52))).join(''),
  uncover: `${hills}<path d="M54 0 106 18v124L54 160z" fill="${coming}"/>
    <path d="M54 0v160" stroke="#fff" stroke-width="5"/>`,
};

await mkdir(folder, { recursive: true });
for (const [name, drawing] of Object.entries(drawings))
  await sharp(svgPicture(drawing, { width: side, height: side }))
    .png({ palette: true, colours: 32, effort: 10 })
    .toFile(join(folder, `icon_transition_l_${name}.png`));
