import {
  area,
  bottomBar,
  browser,
  canvas,
  colors,
  customBar,
  displays,
  header,
  icon,
  mainButton,
  photo,
  previewBar,
  roundButton,
  stepBar,
  textOptions,
  week,
  weekFoot,
  words,
} from './parts.mjs';

/** @typedef {import('../../base/model/helpSteps').HelpStep} HelpStep */

const browserIcons = ['images', 'camera', 'type', 'sticker'];
const closeBrowser = icon('chevron-down', 92, 95, '#d5dfe1');

const chosen = [
  [14, 39],
  [39, 40.5],
  [64, 38.5],
  [22, 59],
  [54, 60],
].map(([left = 0, top = 0]) => photo([left, top, 22, 8.5]));

const quickCanvas = canvas([6, 33, 88, 28]);
const customCanvas = canvas([6, 38, 88, 28]);
const editedText = (/** @type {number} */ top) =>
  canvas([12, top, 76, 18]) +
  area(
    [56, top + 2, 28, 4],
    'none',
    0,
    `stroke="${colors.accent}" stroke-width="6" stroke-dasharray="16 10"`,
  );

const editing = header() + stepBar(2) + quickCanvas;
const custom = header() + customBar(['save', 'save-all', 'calendar-days'], 'file-plus');
const scheduling = header() + stepBar(3) + area([0, 16.5, 100, 6.7], colors.surface);
const adClip = (/** @type {number} */ step) => header() + stepBar(step);
const adCanvas = canvas([5, 37, 90, 29], photo([5, 37, 90, 29], '#5e8f96', 8));
const textField = area([14, 48.4, 72, 5.4], '#17343b88', 10, 'stroke="#fff" stroke-width="5"');

const options = header() + stepBar(2) + editedText(33) + textOptions();
const customOptions = custom + editedText(33) + textOptions();

const counters =
  area([2.5, 72, 95, 5], colors.surface, 16) +
  icon('image', 11, 74.5, colors.ink, 48) +
  icon('video', 45, 74.5, colors.ink, 48) +
  icon('timer', 78, 74.5, colors.ink, 48);

const templateCards = [4, 36, 68].map(
  (left) => photo([left, 73, 28, 15.5], colors.line, 0) + area([left, 88, 28, 5], colors.surface),
);

/**
 * What each screen shows in the situation that its help explains, drawn without texts.
 * @type {Record<HelpStep, string>}
 */
export const screens = {
  QS_STEP1:
    header() +
    stepBar(1) +
    area([4, 14.5, 92, 72], '#24474f', 24) +
    area([8, 36, 84, 36], 'none', 20, 'stroke="#9db4b9" stroke-width="5" stroke-dasharray="22 16"') +
    chosen.join('') +
    icon('rectangle-horizontal', 84, 22, '#fff', 84) +
    browser(browserIcons.slice(0, 2)),
  QS_STEP2: editing + previewBar() + bottomBar({ left: 'music', hasButton: true }),
  QS_STEP3: editing + browser(browserIcons) + closeBrowser,
  QS_STEP4: options,
  QS_STEP5: scheduling + week(23.2, 91.6) + weekFoot(),
  QS_STEP6:
    scheduling +
    week(23.2, 92.5, 0) +
    area([0, 92.5, 100, 7.5], colors.surface) +
    ['copy', 'trash-2']
      .map((name, index) => icon(name, 17 + index * 50, 96.2) + words([22 + index * 50, 95.6, 15, 1.2]))
      .join(''),
  QS_STEP7:
    scheduling +
    week(23.2, 56) +
    area([0, 55.4, 100, 44.6], colors.paper) +
    area([2, 63.8, 80, 6.4], colors.ink, 40) +
    templateCards.join(''),
  QS_STEP8: header() + stepBar(4) + displays(),
  CD_STEP9: custom + customCanvas + previewBar(15) + bottomBar({ left: 'music' }),
  CD_STEP10: custom + customCanvas + browser(['layout-template', ...browserIcons.slice(0, 3)]) + closeBrowser,
  CD_STEP11: customOptions,
  CD_STEP12:
    header() +
    customBar(['save', 'save-all', 'send']) +
    week(21.3, 91.6) +
    area([0, 14.9, 100, 6.4], colors.surface) +
    area([4, 25.5, 92, 32], colors.ink, 24) +
    area([6, 26.7, 88, 6.6], colors.surface, 14) +
    area([22, 49.8, 59, 6.4], colors.surface, 40) +
    weekFoot(),
  CD_STEP13: header() + displays(8),
  QS_STEP14: editing + previewBar() + bottomBar({ hasButton: true }),
  QS_STEP15: options,
  CD_STEP16: custom + customCanvas + previewBar(15) + bottomBar({}),
  CD_STEP17: customOptions,
  AD_STEP2:
    adClip(2) +
    area([2.5, 14.5, 95, 56], '#24474f', 24) +
    chosen.join('') +
    counters +
    browser(['images', 'camera', 'video']),
  AD_STEP3_1: adClip(3) + adCanvas + textField + bottomBar({ left: 'gallery-thumbnails' }),
  AD_STEP3_2:
    adClip(3) +
    adCanvas +
    textField +
    area([0, 74.5, 100, 7], colors.surface) +
    area([0, 81.5, 100, 18.5], colors.ink) +
    [4, 29, 54, 79].map((left) => photo([left, 84.5, 21, 12])).join(''),
  AD_STEP3_3: adClip(3) + adCanvas + browser(browserIcons) + closeBrowser,
  AD_STEP4_1: adClip(4) + adCanvas + mainButton(),
  AD_STEP4_2: adClip(4) + adCanvas + roundButton('play', 50, 51.5, '#17343bcc', 100) + mainButton(),
};
