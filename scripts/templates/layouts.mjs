/**
 * The fixed layouts: frames that tile the display. A layout is written as the way in which it is cut: `across` sets
 * parts beside each other, `down` one below the other, each with its share of the length.
 *
 * @typedef {{ left: number, top: number, width: number, height: number }} Rect
 * @typedef {{ cut: 'across' | 'down', shares: number[], parts: Cut[] } | 'frame' | 'menu'} Cut
 */

/** @param {'across' | 'down'} cut @returns {(shares: number[], ...parts: Cut[]) => Cut} */
const cutting =
  (cut) =>
  (shares, ...parts) => ({ cut, shares, parts: shares.map((_, index) => parts[index] ?? 'frame') });
const across = cutting('across');
const down = cutting('down');

/** For a landscape display; cut the other way they serve portrait ones. @type {Cut[]} */
const common = [
  'frame',
  across([1, 1]),
  across([2, 1]),
  across([1, 2]),
  down([2, 1]),
  across([1, 1, 1]),
  across([2, 1], 'frame', down([1, 1])),
  across([1, 2], down([1, 1]), 'frame'),
  across([1, 2, 1]),
  down([2, 1], 'frame', across([1, 1])),
  across([1, 1], down([1, 1]), down([1, 1])),
  across([1, 1, 1, 1]),
  across([2, 1], 'frame', down([1, 1, 1])),
  down([2, 1], 'frame', across([1, 1, 1])),
  across([1, 1], down([2, 1]), down([1, 2])),
  across([2, 1, 1], 'frame', down([1, 1]), down([1, 1])),
  down([2, 1], across([1, 1]), across([1, 1, 1])),
  across([1, 2, 1], down([1, 1]), 'frame', down([1, 1])),
  across([1, 1, 1], down([1, 1]), down([1, 1]), down([1, 1])),
  across([2, 1], down([2, 1], 'frame', across([1, 1])), down([1, 1, 1])),
];

/** @type {Cut[]} */
const landscape = [
  // A large frame of the display's own form shows a video without bands.
  across([2, 1], down([2, 1]), 'frame'),
  across([1, 2], 'frame', down([2, 1])),
  across([2, 1], down([2, 1]), down([2, 1])),
  across([1, 1, 1], down([2, 1]), down([1, 2]), down([2, 1])),
  down([1, 1], across([1, 1, 1]), across([1, 1, 1, 1])),
  down([1, 1], across([1, 1, 1, 1]), across([1, 1, 1, 1])),
  across([1, 1, 1], down([1, 1, 1]), down([1, 1, 1]), down([1, 1, 1])),
  // menu boards
  'menu',
  across([1, 2], 'frame', 'menu'),
  across([2, 1], 'menu', down([1, 1])),
  across([1, 2], down([1, 1, 1]), 'menu'),
];

/** @type {Cut[]} */
const portrait = [
  // 1080 x 608 is 16:9
  down([608, 1312]),
  down([608, 656, 656]),
  down([656, 608, 656]),
  down([608, 656, 656], 'frame', across([1, 1]), 'frame'),
  down([608, 656, 656], 'frame', across([1, 1]), across([1, 1])),
  'menu',
  down([1, 2], 'frame', 'menu'),
  down([1, 2], across([1, 1]), 'menu'),
  down([1, 1, 3], 'frame', across([1, 1]), 'menu'),
];

/** For displays four times as wide as high. A frame 960 pixels wide has the form of a common display. @type {Cut[]} */
const wide = [
  'frame',
  across([960, 960]),
  across([960, 480, 480]),
  across([480, 960, 480]),
  across([480, 480, 960]),
  across([960, 960], 'frame', down([1, 1])),
  across([960, 960], 'frame', across([1, 1, 1])),
  across([480, 960, 480], down([1, 1]), 'frame', down([1, 1])),
  across([2, 1]),
  across([1, 2]),
  across([3, 1]),
  across([1, 1, 1]),
  across([1, 2, 1]),
  across([1, 1, 1, 1]),
  across([2, 1, 1, 1]),
  across([1, 1, 1, 2]),
  across([2, 1], 'frame', down([1, 1])),
  across([1, 2], down([1, 1]), 'frame'),
  across([1, 1, 1], 'frame', down([1, 1]), 'frame'),
  across([1, 1, 1, 1, 1]),
  across([2, 1, 1, 1, 1]),
  across([1, 1, 1, 1, 1, 1]),
  across([1, 1, 1], down([1, 1]), down([1, 1]), down([1, 1])),
  'menu',
];

/** And for displays four times as high as wide; 540 x 304 pixels have that form. @type {Cut[]} */
const high = [
  'frame',
  down([1, 1]),
  down([2, 1]),
  down([1, 2]),
  down([304, 1616]),
  down([304, 808, 808]),
  down([808, 304, 808]),
  down([808, 808, 304]),
  down([1, 1, 1]),
  down([1, 1, 1, 1]),
  down([2, 1, 1, 1]),
  down([304, 404, 404, 808]),
  down([1, 1, 1, 1, 1]),
  down([2, 1, 1, 1, 1], 'frame', across([1, 1])),
  down([1, 1, 1, 1, 1, 1]),
  'menu',
];

/** @type {(cut: Cut) => Cut} */
const turned = (cut) =>
  typeof cut === 'string'
    ? cut
    : { ...cut, cut: cut.cut === 'across' ? 'down' : 'across', parts: cut.parts.map(turned) };

export const cuts = {
  templates: { landscape: [...common, ...landscape], portrait: [...common.map(turned), ...portrait] },
  templates_stretch: { landscape: wide, portrait: high },
};

/**
 * The frames of a layout, from left to right and top to bottom.
 *
 * @param {Cut} cut @param {Rect} place @returns {(Rect & { isMenu: boolean })[]}
 */
export function framesOf(cut, place) {
  if (typeof cut === 'string') return [{ ...place, isMenu: cut === 'menu' }];
  const [start, length] =
    cut.cut === 'across'
      ? /** @type {const} */ (['left', 'width'])
      : /** @type {const} */ (['top', 'height']);
  const whole = cut.shares.reduce((sum, share) => sum + share);
  const edges = [0];
  for (const share of cut.shares) edges.push((edges.at(-1) ?? 0) + share);
  const placeOf = (/** @type {number} */ edge) => Math.round((place[length] * edge) / whole);
  return cut.parts.flatMap((part, index) => {
    const from = placeOf(edges[index] ?? 0);
    return framesOf(part, {
      ...place,
      [start]: place[start] + from,
      [length]: placeOf(edges[index + 1] ?? 0) - from,
    });
  });
}

/** Which media a layout takes, as its id says it. @param {(Rect & { isMenu: boolean })[]} frames */
export function rangesOf(frames) {
  const free = frames.filter(({ isMenu }) => !isMenu).length;
  const hasMenu = free < frames.length;
  const hasVideoFrame = frames.some(
    ({ isMenu, width, height }) => !isMenu && Math.round((width / height) * 100) === 178,
  );
  const range = (/** @type {number} */ from, /** @type {number} */ to) =>
    from === to ? `${to}` : `${from}_${to}`;
  const upTo = (/** @type {number} */ least, spare = 1) => range(Math.max(free - spare, least), free);
  if (hasMenu) return [`M(${upTo(0)})`];
  return [
    ...(free <= 3 ? [`M(${upTo(0)})`] : []),
    ...(free <= 3 && hasVideoFrame ? [`L(${range(0, free - 1)}[0_1])`] : []),
    ...(free <= 4 || free > 6 ? ['S(2_100)'] : []),
    ...(free <= 6 ? [`P(${upTo(1)})`] : []),
    // A frame or two may stay free for words.
    ...(free <= 3 ? [`I(${upTo(0, 2)})`] : []),
  ];
}

const margin = 48;
const heading = 140;
const leastRow = 96;

/** A heading, and below it rows with a dish and its price. @param {Rect} frame */
export function menuOf({ left, top, width, height }) {
  const area = {
    left: left + margin,
    top: top + margin + heading,
    width: width - 2 * margin,
    height: height - 2 * margin - heading,
  };
  const rows = Math.min(Math.floor(area.height / leastRow), 10);
  const rowHeight = Math.floor(area.height / rows);
  const priceWidth = Math.round(area.width / 4);
  const column = (/** @type {number} */ start, /** @type {number} */ size) => ({
    width: size,
    rows: {
      row: Array.from({ length: rows }, (_, row) => ({
        left: start,
        top: area.top + row * rowHeight,
        width: size,
        height: rowHeight,
      })),
    },
  });
  return {
    header: { text: 'Menu', left: area.left, top: top + margin, width: area.width, height: heading },
    Menu: {
      left: area.left,
      top: area.top,
      width: area.width,
      columns: {
        column: [
          column(area.left, area.width - priceWidth),
          column(area.left + area.width - priceWidth, priceWidth),
        ],
      },
    },
  };
}
