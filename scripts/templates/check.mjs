/** What the users of the library rely on. */

/** @typedef {import('../../app/template/model/layout').LibraryEntry} Entry */
/** @typedef {import('../../app/template/model/layout').LibraryFrame} Frame */

const grammar =
  /^[LP]_(\d\d)_(\d{3})((?:_M\([\d_]+\))?(?:_L\([\d_]+\[[\d_]+\]\))?(?:_S\([\d_]+\))?(?:_P\([\d_]+\))?(?:_I\([\d_]+\))?)_(?:ALL|QKN)(?:_STRETCH)?$/;

/** What can be chosen in the gallery: pictures, videos and input sources. */
export const choices = [
  { category: 'M', pictures: [0, 3], videos: [0, 0] },
  { category: 'I', pictures: [0, 3], videos: [0, 0] },
  { category: 'L', pictures: [0, 2], videos: [0, 1] },
  { category: 'P', pictures: [1, 6], videos: [0, 0] },
  { category: 'S', pictures: [2, 2], videos: [0, 0] },
];

/** @param {unknown} isTrue @param {string} complaint */
function demand(isTrue, complaint) {
  if (!isTrue) throw new Error(complaint);
}

/** @param {string} range @param {number} count */
function holds(range, count) {
  const [from = 0, to = from] = range.split('_').map(Number);
  return from <= count && count <= to;
}

/** @param {string} id @param {string} category @param {number} pictures @param {number} videos */
function serves(id, category, pictures, videos) {
  const range = id.split(`_${category}(`)[1]?.split(')')[0];
  if (range === undefined || category === 'S') return range !== undefined;
  const [ofPictures = '', ofVideos = '0'] = range.replace(']', '').split('[');
  return holds(ofPictures, pictures) && holds(ofVideos, videos);
}

/** @param {Frame[]} frames @param {{ width: number, height: number }} display */
function tileExactly(frames, display) {
  const area = frames.reduce((sum, { width, height }) => sum + width * height, 0);
  const isInside = frames.every(
    ({ left, top, width, height }) =>
      left >= 0 && top >= 0 && left + width <= display.width && top + height <= display.height,
  );
  const overlap = frames.some((one, index) =>
    frames
      .slice(index + 1)
      .some(
        (other) =>
          one.left < other.left + other.width &&
          other.left < one.left + one.width &&
          one.top < other.top + other.height &&
          other.top < one.top + one.height,
      ),
  );
  return isInside && !overlap && area === display.width * display.height;
}

/** @param {Entry[]} entries @param {{ width: number, height: number }} display */
export function checkLayouts(entries, display) {
  demand(new Set(entries.map(({ id }) => id)).size === entries.length, 'Two layouts have the same id.');
  for (const { id, frame } of entries) {
    const frames = Array.isArray(frame) ? frame : [frame];
    const [, count, serial, groups = ''] = grammar.exec(id) ?? [];
    demand(groups, `${id} isn't written as ids are.`);
    demand(Number(count) === frames.length, `${id} has ${frames.length} frames.`);
    if (Number(serial) >= 500) continue;
    demand(tileExactly(frames, display), `The frames of ${id} don't tile the display.`);
    const most = frames.some(({ Menu }) => Menu) ? frames.length - 1 : frames.length;
    for (const [, category = '', pictures = '', videos = '0'] of groups.matchAll(
      /_([MLPI])\(([\d_]+)(?:\[([\d_]+)\])?\)/g,
    )) {
      const highest = Number(pictures.split('_').at(-1)) + Number(videos.split('_').at(-1));
      demand(highest <= most, `${id} promises more for ${category} than its frames hold.`);
    }
  }
  for (const series of ['QKN', 'JVX']) {
    const shown = entries.filter(({ Model }) => Model.includes(series));
    for (const { category, pictures, videos } of choices)
      for (let picture = pictures[0] ?? 0; picture <= (pictures[1] ?? 0); picture++)
        for (let video = videos[0] ?? 0; video <= (videos[1] ?? 0); video++) {
          const found = shown.filter(({ id }) => serves(id, category, picture, video)).length;
          demand(found >= 2, `${found} layouts of ${series} for ${category} with ${picture} + ${video}.`);
        }
  }
}
