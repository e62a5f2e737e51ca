/**
 * Ready-made designs: a drawn background, room for photos and words, and something to look at. Each comes in landscape
 * and in portrait.
 *
 * @typedef {{ left: number, top: number, width: number, height: number, rotate?: number }} Place
 * @typedef {{ name: string, place: Place, drawing: string, viewBox: string }} Picture
 * @typedef {{ place: Place, size: number, bold: boolean, hAlign: string, color: string }} Words
 * @typedef {{ orientation: 'landscape' | 'portrait', serial: number, ranges: string, color: string, ground: string,
 *   frames: Place[], ornaments: Picture[], stickers: Picture[], words: Words[] }} FreeDesign
 */

/** @param {number} count @param {(index: number) => string} draw */
const repeat = (count, draw) => Array.from({ length: count }, (_, index) => draw(index)).join('');

// A bakery's morning: an awning, a photo on a card, a sprig and a cup.

const stripe = 120;
/** @param {number} width */
const awning = (width) =>
  `<rect width="${width}" height="14" y="118" fill="#00000012"/>${repeat(width / stripe, (index) => {
    const [x, color] = [index * stripe, index % 2 ? '#fffaf0' : '#c8553d'];
    const d = `M${x} 0h${stripe}v118a60 60 0 0 1-${stripe} 0z`;
    return `<path d="${d}" fill="#5c2c1420" transform="translate(0 12)"/><path d="${d}" fill="${color}"/>`;
  })}`;

/** @param {Place} place @param {number} border */
const card = ({ left, top, width, height, rotate = 0 }, border) => {
  const [x, y] = [left - border, top - border];
  const size = `width="${width + 2 * border}" height="${height + 2 * border + 60}"`;
  const turn = `rotate(${rotate} ${left + width / 2} ${top + height / 2})`;
  return `<g transform="${turn}"><rect x="${x + 16}" y="${y + 22}" ${size} fill="#d9b98a"/><rect x="${x}" y="${y}" ${size} fill="#fff"/></g>`;
};

const sprig = {
  viewBox: '0 0 300 300',
  drawing: `<path d="M28 276C90 190 170 110 276 34" fill="none" stroke="#6f7f4a" stroke-width="9" stroke-linecap="round"/>${[
    [70, 214, -8],
    [112, 166, -4],
    [156, 122, 0],
    [204, 82, 4],
  ]
    .map(
      ([x, y, turn]) =>
        `<g transform="translate(${x} ${y}) rotate(${turn})"><path d="M0 0C-10-42 12-74 46-92 56-52 40-20 0 0z" fill="#8a9a5b"/><path d="M0 0C42-8 74 14 90 46 50 54 18 40 0 0z" fill="#a5b56f"/></g>`,
    )
    .join('')}`,
};

const cup = {
  viewBox: '0 0 260 260',
  drawing: `<circle cx="130" cy="130" r="126" fill="#c8553d"/><circle cx="130" cy="130" r="112" fill="none" stroke="#fbf1e0" stroke-width="4" stroke-dasharray="2 14" stroke-linecap="round"/>
<path d="M66 118h112v34a50 50 0 0 1-50 50h-12a50 50 0 0 1-50-50z" fill="#fbf1e0"/><path d="M178 130h10a20 20 0 0 1 0 40h-14" fill="none" stroke="#fbf1e0" stroke-width="12"/>
<path d="M98 100c-12-14 12-24 0-40M124 100c-12-14 12-24 0-40M150 100c-12-14 12-24 0-40" fill="none" stroke="#f6c667" stroke-width="8" stroke-linecap="round"/><path d="M58 212h128" stroke="#f6c667" stroke-width="9" stroke-linecap="round"/>`,
};

/** @param {number} width @param {number} height @param {Place} photo @param {[number, number, number]} sun */
const morning = (width, height, photo, [x, y, r]) =>
  `<rect width="${width}" height="${height}" fill="#fbf1e0"/><circle cx="${x}" cy="${y}" r="${r}" fill="#f9dfae"/><circle cx="${x}" cy="${y}" r="${r * 0.72}" fill="#f6c667"/>
<path d="M0 ${height - 96}q${width / 4}-70 ${width / 2} 0t${width / 2} 0v96H0z" fill="#efd2a2"/><path d="M0 ${height - 48}q${width / 4} 50 ${width / 2} 0t${width / 2} 0v48H0z" fill="#e2b878"/>${awning(width)}${card(photo, 34)}`;

// A sale: rays, a photo on a bright block, and a price tag.

/** @param {number} width @param {number} height @param {number} x @param {number} y */
const rays = (width, height, x, y) => {
  const reach = width + height;
  return repeat(18, (index) => {
    const [from, to] = [index * 20, index * 20 + 10].map((angle) => (angle * Math.PI) / 180);
    const point = (/** @type {number} */ angle) =>
      `${Math.round(x + Math.cos(angle) * reach)} ${Math.round(y + Math.sin(angle) * reach)}`;
    return `<path d="M${x} ${y}L${point(from ?? 0)} ${point(to ?? 0)}z" fill="#1d4751"/>`;
  });
};

/** Confetti everywhere but behind the words. @param {number} width @param {number} height @param {Place} words */
const confetti = (width, height, { left, top, width: w, height: h }) =>
  repeat(60, (index) => {
    const [x, y] = [(index * 397 + 61) % width, (index * 271 + 113) % height];
    if (x > left - 40 && x < left + w + 40 && y > top && y < top + h) return '';
    const color = ['#ffd27d', '#f0813a', '#f7efe2', '#2f6f7c'][index % 4];
    return index % 3
      ? `<circle cx="${x}" cy="${y}" r="${7 + (index % 4)}" fill="${color}"/>`
      : `<rect x="${x}" y="${y}" width="26" height="10" rx="5" fill="${color}" transform="rotate(${index * 47} ${x} ${y})"/>`;
  });

const tag = {
  viewBox: '0 0 400 400',
  drawing: `<path d="M48 196 186 46a34 34 0 0 1 26-11l122 6a30 30 0 0 1 28 28l6 122a34 34 0 0 1-11 26L207 355a34 34 0 0 1-48 0L48 244a34 34 0 0 1 0-48z" fill="#ffd27d"/>
<circle cx="300" cy="103" r="24" fill="#17343b"/><path d="M300 103C330 60 360 40 392 12" fill="none" stroke="#f7efe2" stroke-width="8" stroke-linecap="round"/>
<g transform="rotate(-45 200 200)" fill="none" stroke="#c2410c" stroke-width="26"><circle cx="148" cy="168" r="32"/><circle cx="240" cy="252" r="32"/><path d="M246 146 142 274" stroke-linecap="round"/></g>`,
};

/** @param {number} width @param {number} height @param {Place} photo @param {[number, number]} center @param {Place} words */
const sale = (width, height, { left, top, width: w, height: h }, [x, y], words) =>
  `<rect width="${width}" height="${height}" fill="#17343b"/>${rays(width, height, x, y)}${confetti(width, height, words)}<rect x="${left - 36}" y="${top + 36}" width="${w}" height="${h}" fill="#f0813a"/>`;

const bakeryPhotos = {
  landscape: { left: 1040, top: 210, width: 700, height: 700, rotate: 3 },
  portrait: { left: 170, top: 250, width: 740, height: 740, rotate: -3 },
};
const salePhotos = {
  landscape: { left: 130, top: 140, width: 1000, height: 760 },
  portrait: { left: 130, top: 150, width: 840, height: 900 },
};

const brown = '92;44;20';
const white = '255;255;255';
const yellow = '255;210;125';

/** @type {FreeDesign[]} */
export const freeDesigns = [
  {
    orientation: 'landscape',
    serial: 501,
    ranges: 'S(2_100)_P(1)_I(1)',
    color: '251;241;224',
    ground: morning(1920, 1080, bakeryPhotos.landscape, [1000, 330, 170]),
    frames: [bakeryPhotos.landscape],
    ornaments: [
      { name: 'sprig', place: { left: 910, top: 690, width: 300, height: 300, rotate: 8 }, ...sprig },
    ],
    stickers: [{ name: 'cup', place: { left: 130, top: 740, width: 220, height: 220 }, ...cup }],
    words: [
      {
        place: { left: 130, top: 330, width: 780, height: 220 },
        size: 110,
        bold: true,
        hAlign: 'left',
        color: brown,
      },
      {
        place: { left: 130, top: 560, width: 780, height: 130 },
        size: 52,
        bold: false,
        hAlign: 'left',
        color: brown,
      },
    ],
  },
  {
    orientation: 'landscape',
    serial: 502,
    ranges: 'S(2_100)_P(1)',
    color: '23;52;59',
    ground: sale(1920, 1080, salePhotos.landscape, [1500, 380], {
      left: 1200,
      top: 190,
      width: 620,
      height: 450,
    }),
    frames: [salePhotos.landscape],
    ornaments: [],
    stickers: [{ name: 'tag', place: { left: 960, top: 660, width: 340, height: 340 }, ...tag }],
    words: [
      {
        place: { left: 1200, top: 190, width: 620, height: 300 },
        size: 120,
        bold: true,
        hAlign: 'left',
        color: white,
      },
      {
        place: { left: 1200, top: 510, width: 620, height: 130 },
        size: 54,
        bold: false,
        hAlign: 'left',
        color: yellow,
      },
    ],
  },
  {
    orientation: 'portrait',
    serial: 501,
    ranges: 'S(2_100)_P(1)_I(1)',
    color: '251;241;224',
    ground: morning(1080, 1920, bakeryPhotos.portrait, [930, 360, 170]),
    frames: [bakeryPhotos.portrait],
    ornaments: [
      { name: 'sprig', place: { left: 60, top: 870, width: 280, height: 280, rotate: -6 }, ...sprig },
    ],
    stickers: [{ name: 'cup', place: { left: 430, top: 1560, width: 220, height: 220 }, ...cup }],
    words: [
      {
        place: { left: 90, top: 1160, width: 900, height: 210 },
        size: 110,
        bold: true,
        hAlign: 'center',
        color: brown,
      },
      {
        place: { left: 90, top: 1380, width: 900, height: 130 },
        size: 52,
        bold: false,
        hAlign: 'center',
        color: brown,
      },
    ],
  },
  {
    orientation: 'portrait',
    serial: 502,
    ranges: 'S(2_100)_P(1)',
    color: '23;52;59',
    ground: sale(1080, 1920, salePhotos.portrait, [540, 1350], {
      left: 90,
      top: 1290,
      width: 900,
      height: 410,
    }),
    frames: [salePhotos.portrait],
    ornaments: [],
    stickers: [{ name: 'tag', place: { left: 690, top: 900, width: 330, height: 330 }, ...tag }],
    words: [
      {
        place: { left: 90, top: 1290, width: 900, height: 260 },
        size: 120,
        bold: true,
        hAlign: 'left',
        color: white,
      },
      {
        place: { left: 90, top: 1570, width: 900, height: 130 },
        size: 54,
        bold: false,
        hAlign: 'left',
        color: yellow,
      },
    ],
  },
];
