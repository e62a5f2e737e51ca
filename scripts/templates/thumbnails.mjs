import sharp from 'sharp';
import { svgPicture } from '../svg.mjs';

/** @typedef {import('../../app/template/model/layout').LibraryEntry} Entry */
/** @typedef {import('../../app/template/model/layout').LibraryFrame} Frame */
/** @typedef {{ width: number, height: number }} Size */

/** The longer side of a thumbnail, in pixels. */
const length = 240;

/** A small picture: that a frame is for one. @param {Frame} frame */
function photoSign({ left, top, width, height }) {
  const size = Math.min(width, height) * 0.5;
  const move = `translate(${left + (width - size) / 2} ${top + (height - size) / 2}) scale(${size / 100})`;
  return `<g transform="${move}" fill="#9db4b9"><circle cx="28" cy="30" r="11"/><path d="M4 84 38 44l22 24 14-14 22 30z"/></g>`;
}

/** Lines with a price each. @param {Frame} frame */
function menuSign({ left, top, width, height }) {
  const bar = (
    /** @type {number} */ x,
    /** @type {number} */ y,
    /** @type {number} */ w,
    color = '#9db4b9',
  ) =>
    `<rect x="${left + x * width}" y="${top + y * height}" width="${w * width}" height="${height * 0.045}" rx="${height * 0.02}" fill="${color}"/>`;
  const rows = [0.3, 0.44, 0.58, 0.72, 0.86].map((y) => bar(0.1, y, 0.5) + bar(0.76, y, 0.14));
  return bar(0.3, 0.13, 0.4, '#c2410c') + rows.join('');
}

/** @param {Frame} frame @param {number} gap */
function frameSign(frame, gap) {
  const { left, top, width, height, rotate = 0 } = frame;
  const turn = `rotate(${rotate} ${left + width / 2} ${top + height / 2})`;
  return `<g transform="${turn}"><rect x="${left + gap}" y="${top + gap}" width="${width - 2 * gap}" height="${height - 2 * gap}" rx="${gap * 2}" fill="${gap ? '#fff' : '#e4ecee'}"/>${frame.Menu ? menuSign(frame) : photoSign(frame)}</g>`;
}

/** @param {string} drawing @param {Size} display @param {string} file */
async function write(drawing, { width, height }, file) {
  const scale = length / Math.max(width, height);
  const size = { width: width * scale, height: height * scale };
  await sharp(svgPicture(drawing, size, `0 0 ${width} ${height}`), { density: 144 })
    .resize({ width: Math.round(width * scale) })
    .png({ palette: true, colours: 64, effort: 10 })
    .toFile(file);
}

/** Draws a layout's frames. @param {Entry} entry @param {Size} display @param {string} file */
export async function drawLayout({ frame }, display, file) {
  const frames = Array.isArray(frame) ? frame : [frame];
  const ground = `<rect width="${display.width}" height="${display.height}" fill="#d5dddf"/>`;
  await write(ground + frames.map((part) => frameSign(part, 14)).join(''), display, file);
}

/** Draws a ready-made design. @param {import('./freeDesigns.mjs').FreeDesign} design @param {Size} display @param {string} file */
export async function drawFreeDesign({ ground, frames, ornaments, stickers, words }, display, file) {
  const pictures = [...ornaments, ...stickers].map(({ place, drawing, viewBox }) => {
    const { left, top, width, height, rotate = 0 } = place;
    return `<g transform="rotate(${rotate} ${left + width / 2} ${top + height / 2})"><svg x="${left}" y="${top}" width="${width}" height="${height}" viewBox="${viewBox}">${drawing}</svg></g>`;
  });
  const lines = words.map(({ place, size, hAlign, color }) => {
    const width = place.width * 0.75;
    const x = place.left + (hAlign === 'center' ? (place.width - width) / 2 : 0);
    const y = place.top + (place.height - size * 0.6) / 2;
    return `<rect x="${x}" y="${y}" width="${width}" height="${size * 0.6}" rx="${size * 0.15}" fill="rgb(${color.replaceAll(';', ',')})"/>`;
  });
  const parts = [ground, ...frames.map((frame) => frameSign(frame, 0)), ...lines, ...pictures];
  await write(parts.join(''), display, file);
}
