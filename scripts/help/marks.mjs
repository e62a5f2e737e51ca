import { size, x, y } from './parts.mjs';

/** @typedef {import('./parts.mjs').Box} Box */
/** @typedef {import('../../base/model/helpSteps').HelpStep} HelpStep */
/** @typedef {import('../../base/model/helpCallouts').HelpCallout} HelpCallout */

/**
 * The control that a callout explains, and the way of the line to it: from the callout to the side as far as the
 * first number, up or down to the second, and so on. Without one it turns above or below the control's middle.
 * @typedef {{ control: Box, way?: number[] }} Mark
 */

/** @type {Mark} */
const audio = { control: [2.5, 89, 11, 8] };
/** @type {Mark} */
const menu = { control: [81.5, 89, 16, 8], way: [84.5, 89] };
/** @type {Mark} */
const preview = { control: [87.5, 80.4, 11, 6.4] };
/** @type {Mark} */
const browser = { control: [1.5, 90.8, 79, 8.6], way: [10, 90.8] };
/** @type {Mark} */
const options = { control: [1, 54.4, 98, 45], way: [8, 54.4] };
/** @type {Mark} */
const addTimeBar = { control: [10, 92.2, 80, 7.2], way: [87.5, 92.2] };
/** @type {Mark} */
const mainButton = { control: [5, 87.8, 90, 8.6], way: [25, 87.8] };
/** @type {Mark} */
const textField = { control: [13, 47.8, 74, 6.6], way: [30, 47.8] };
/** @type {Mark} */
const home = { control: [1.5, 0.7, 11, 6.2] };
/** @type {Mark[]} */
const customBar = [
  { control: [7.5, 9.2, 11, 5.6] },
  { control: [35.5, 9.2, 11, 5.6] },
  { control: [87.5, 9.2, 11, 5.6] },
];

/**
 * A mark for each callout, in their order.
 * @type {Record<HelpStep, Mark[]>}
 */
export const marks = {
  QS_STEP1: [
    { control: [77, 18, 14, 8] },
    { control: [8, 36, 84, 36], way: [12, 36] },
    { control: [1.5, 90.8, 39, 8.6], way: [10, 90.8] },
  ],
  QS_STEP2: [audio, { control: [15, 88.7, 65, 8.6], way: [31, 88.7] }, menu, preview],
  QS_STEP3: [{ control: [6, 33, 88, 28], way: [10, 33] }, browser],
  QS_STEP4: [options],
  QS_STEP5: [addTimeBar],
  QS_STEP6: [{ control: [1, 92.9, 48, 6.6], way: [14, 92.9] }, { control: [17.1, 38, 11, 30] }],
  QS_STEP7: [
    { control: [1, 63.2, 82, 7.6], way: [97.3, 67, 83] },
    { control: [0.8, 56, 98.4, 43], way: [80, 56] },
  ],
  QS_STEP8: [{ control: [86, 36.5, 11.6, 5.8] }, { ...mainButton, way: [12, 87.8] }],
  CD_STEP9: [...customBar, audio, menu, preview],
  CD_STEP10: [{ control: [6, 38, 88, 28], way: [10, 38] }, { control: [2, 90.8, 18, 8.6] }],
  CD_STEP11: [options],
  CD_STEP12: [
    { control: [35.5, 9.2, 11, 5.6] },
    { control: [3, 24.9, 94, 33.2], way: [10, 58.1] },
    addTimeBar,
  ],
  CD_STEP13: [{ control: [86, 28.5, 11.6, 5.8] }, mainButton],
  QS_STEP14: [{ control: [15, 88.7, 65, 8.6], way: [18, 88.7] }, menu, preview],
  QS_STEP15: [options],
  CD_STEP16: [...customBar, menu, preview],
  CD_STEP17: [options],
  AD_STEP2: [
    { control: [74, 72, 23.5, 5], way: [95, 72] },
    { control: [2.5, 72, 69, 5], way: [14, 72] },
    { control: [1.5, 90.8, 59, 8.6], way: [10, 90.8] },
  ],
  AD_STEP3_1: [textField, audio, menu],
  AD_STEP3_2: [textField, { control: [0.8, 74.5, 98.4, 25], way: [9, 74.5] }],
  AD_STEP3_3: [browser],
  AD_STEP4_1: [home, mainButton],
  AD_STEP4_2: [home, { control: [38, 45, 24, 13], way: [32, 51.5, 38] }, mainButton],
};

const radius = 22;
const blue = '#3196ff';

/** Half the height of a headline: the line meets it there. */
const headlineMiddle = 1.3;

/** @param {Box} box */
function outline([left, top, width, height]) {
  const [w, h] = [x(width) - 2 * radius, y(height) - 2 * radius];
  const corner = (/** @type {number} */ right, /** @type {number} */ down) =>
    `a${radius} ${radius} 0 0 1 ${right * radius} ${down * radius}`;
  return `M${x(left) + radius} ${y(top)}h${w}${corner(1, 1)}v${h}${corner(-1, 1)}h${-w}${corner(-1, -1)}v${-h}${corner(1, -1)}z`;
}

/** @param {HelpCallout} callout @param {Mark} mark */
function line({ box: [left, top, width], align }, { control, way }) {
  const [controlLeft, controlTop, controlWidth, controlHeight] = control;
  let atX = align === 'right' ? left + width : left;
  let atY = top + headlineMiddle;
  const nearEdge = controlTop > atY ? controlTop : controlTop + controlHeight;
  let path = `M${x(atX)} ${y(atY)}`;
  for (const [index, place] of (way ?? [controlLeft + controlWidth / 2, nearEdge]).entries()) {
    if (index % 2) atY = place;
    else atX = place;
    path += `L${x(atX)} ${y(atY)}`;
  }
  return `
    <path d="${path}" fill="none" stroke="${blue}" stroke-width="6" stroke-linejoin="round"/>
    <circle cx="${x(atX)}" cy="${y(atY)}" r="13" fill="${blue}"/>`;
}

/**
 * Dims a screen except for the controls that its callouts explain, and leads from each callout to its control.
 * @param {HelpStep} step
 * @param {HelpCallout[]} callouts
 */
export function drawMarks(step, callouts) {
  const lines = callouts.map((callout, index) => {
    const mark = marks[step][index];
    if (!mark) throw new Error(`Callout ${index + 1} of ${step} has no mark.`);
    return line(callout, mark);
  });
  const outlines = marks[step].map(({ control }) => outline(control)).join('');
  const screen = `width="${size.width}" height="${size.height}"`;
  return `
    <mask id="veil"><rect ${screen} fill="#fff"/><path d="${outlines}"/></mask>
    <rect ${screen} fill="#0a181c" fill-opacity=".34" mask="url(#veil)"/>
    <path d="${outlines}" fill="none" stroke="${blue}" stroke-width="6"/>
    ${lines.join('')}`;
}
