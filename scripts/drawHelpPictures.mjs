import { mkdir } from 'node:fs/promises';
import { join } from 'node:path';
import sharp from 'sharp';
import { runnerImport } from 'vite';
import { drawMarks } from './help/marks.mjs';
import { size } from './help/parts.mjs';
import { screens } from './help/screens.mjs';
import { root } from './prepare.mjs';
import { svgPicture } from './svg.mjs';

/*
 * Draws the pictures that lie under the help's texts: the explained screen, and marks that lead from the callouts to
 * their controls. Run it with `node scripts/drawHelpPictures.mjs` after a change of the help's tables or of a screen.
 */

/** @typedef {import('../base/model/helpSteps').HelpStep} HelpStep */

const model = async (/** @type {string} */ name) =>
  (await runnerImport(join(root, `base/model/${name}.ts`), { configFile: false })).module;
const { helpSteps } = /** @type {typeof import('../base/model/helpSteps')} */ (await model('helpSteps'));
const { coachMarkData } = /** @type {typeof import('../base/model/helpCallouts')} */ (
  await model('helpCallouts')
);

/** The bare screen: a drawing. A screenshot of the running screen without its texts would do as well. */
const screenPicture = async (/** @type {HelpStep} */ step) => svgPicture(screens[step], size);

const folder = join(root, 'app/resource/img/coach_mark');
await mkdir(folder, { recursive: true });
for (const step of /** @type {HelpStep[]} */ (Object.keys(helpSteps))) {
  const number = String(helpSteps[step].number).padStart(2, '0');
  await sharp(await screenPicture(step))
    .resize({ ...size, fit: 'fill' })
    .composite([{ input: svgPicture(drawMarks(step, coachMarkData[step]), size) }])
    .png({ palette: true, colours: 64, effort: 10 })
    .toFile(join(folder, `coachmark_bg_${number}.png`));
}
