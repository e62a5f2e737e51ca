import { marks } from '../help/marks.mjs';
import { size, x, y } from '../help/parts.mjs';
import { screens } from '../help/screens.mjs';

/** @typedef {import('../../base/model/helpSteps').HelpStep} HelpStep */

/**
 * What each tutorial shows: screens, on which a finger touches one control after the other.
 * @type {Record<string, { ground: string, steps: HelpStep[] }>}
 */
export const tutorials = {
  content: { ground: '#f6d9a8', steps: ['QS_STEP1', 'QS_STEP3'] },
  templates: { ground: '#bcd5d6', steps: ['QS_STEP2', 'CD_STEP9'] },
  schedules: { ground: '#cfe0d3', steps: ['QS_STEP5', 'QS_STEP6', 'QS_STEP8'] },
  playlists: { ground: '#d5dfe1', steps: ['QS_STEP7', 'CD_STEP12'] },
  elements: { ground: '#f3c9b5', steps: ['CD_STEP10', 'CD_STEP11'] },
  adclip: { ground: '#e6d3e0', steps: ['AD_STEP2', 'AD_STEP3_1', 'AD_STEP4_2'] },
};

const finger = (/** @type {number} */ left, /** @type {number} */ top, /** @type {boolean} */ isDown) => `
  <circle cx="${left}" cy="${top}" r="${isDown ? 108 : 74}" fill="#3196ff" opacity="${isDown ? 0.28 : 0.16}"/>
  <circle cx="${left}" cy="${top}" r="${isDown ? 50 : 60}" fill="#17343b" opacity=".72" stroke="#fff" stroke-width="9"/>`;

/** The pictures of one tutorial, with the milliseconds that each stands. @param {HelpStep[]} steps */
export function framesOf(steps) {
  return steps.flatMap((step) => [
    { drawing: screens[step], time: 900 },
    ...marks[step].flatMap(({ control: [left, top, width, height] }) => {
      const [atX, atY] = [x(left + width / 2), y(top + height / 2)];
      const outline = `<rect x="${x(left)}" y="${y(top)}" width="${x(width)}" height="${y(height)}" rx="22" fill="none" stroke="#3196ff" stroke-width="9"/>`;
      return [
        { drawing: screens[step] + finger(atX, atY + 90, false), time: 350 },
        { drawing: screens[step] + outline + finger(atX, atY, true), time: 1100 },
      ];
    }),
  ]);
}

/** A phone with the tutorial's first screen, in a frame of 640 by 360. @param {keyof typeof tutorials} name */
export function cover(name) {
  const { ground, steps } = tutorials[name] ?? { ground: '', steps: [] };
  const phone = (/** @type {HelpStep} */ step, /** @type {number} */ left, /** @type {number} */ turn) => `
    <g transform="translate(${left} 34) rotate(${turn} 110 200)">
      <rect x="-10" y="-10" width="236" height="404" rx="24" fill="#0f252b"/>
      <svg width="216" height="384" viewBox="0 0 ${size.width} ${size.height}">${screens[step]}</svg>
    </g>`;
  return `
    <rect width="640" height="360" fill="${ground}"/><circle cx="320" cy="250" r="220" fill="#fff" opacity=".35"/>
    ${phone(steps[1] ?? 'QS_STEP1', 330, 7)}${phone(steps[0] ?? 'QS_STEP1', 96, -6)}`;
}
