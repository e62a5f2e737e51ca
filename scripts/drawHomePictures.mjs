import { mkdir } from 'node:fs/promises';
import { join } from 'node:path';
import sharp from 'sharp';
import { size } from './help/parts.mjs';
import { categories, nothingYet } from './home/categories.mjs';
import { themes } from './home/themes.mjs';
import { cover, framesOf, tutorials } from './home/tutorials.mjs';
import { root } from './prepare.mjs';

/*
 * Draws the home screen's pictures: kinds of designs, themes of ad clips, the tutorial. Run it with
 * `node scripts/drawHomePictures.mjs` after a change in scripts/home or scripts/help.
 */

/** @param {string} drawing @param {number} width @param {number} height */
const svg = (drawing, width, height, viewBox = `0 0 ${width} ${height}`) =>
  Buffer.from(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="${viewBox}">${drawing}</svg>`,
  );

const pictures = join(root, 'app/resource/img/home');
const videos = join(root, 'app/resource/video');
for (const folder of [pictures, videos]) await mkdir(folder, { recursive: true });

/** @param {Buffer} picture @param {string} name */
const save = (picture, name) =>
  sharp(picture)
    .png({ palette: true, colours: 96, effort: 10 })
    .toFile(join(pictures, `${name}.png`));

for (const [name, drawing] of Object.entries(categories))
  await save(svg(drawing, 480, 285), `thumb_category_${name}`);
await save(svg(nothingYet, 840, 370), 'nothing_yet');

/** where the square tile of a theme is cut out of its first picture */
const tileStarts = { md: 10, sp: 80, vid: 210 };
for (const [name, draw] of /** @type {[keyof typeof tileStarts, (moment: number) => string][]} */ (
  Object.entries(themes)
)) {
  for (const moment of [0, 1, 2, 3]) await save(svg(draw(moment), 960, 540), `img_${name}_0${moment + 1}`);
  await save(svg(draw(0), 320, 320, `${tileStarts[name]} 0 540 540`), `img_theme_${name}`);
}

for (const [name, { steps }] of Object.entries(tutorials)) {
  await save(svg(cover(name), 640, 360), `tutorial_${name}`);
  const frames = framesOf(steps);
  const drawn = frames.map(({ drawing }) =>
    sharp(svg(drawing, size.width / 2, size.height / 2, `0 0 ${size.width} ${size.height}`))
      .png()
      .toBuffer(),
  );
  await sharp(await Promise.all(drawn), { join: { animated: true } })
    .webp({ delay: frames.map(({ time }) => time), loop: 0, quality: 60, effort: 6 })
    .toFile(join(videos, `${name}.webp`));
}
