import { thing, word } from './things.mjs';

/*
 * Four moments of a clip in each theme, in a frame of 960 by 540: what a shop sells comes and goes, the theme's looks
 * stay.
 */

const calm = ['#e9eeec', '#f6e7cf', '#dfeaea', '#f5ded3'];
const strong = ['#b9cfcb', '#eebf7b', '#8fb3b4', '#e9a487'];

function modern(/** @type {number} */ moment) {
  const isRight = moment % 2 === 1;
  const middle = isRight ? 680 : 280;
  const text = isRight ? 90 : 560;
  return `
    <rect width="960" height="540" fill="${calm[moment]}"/>
    <circle cx="${middle}" cy="280" r="210" fill="${strong[moment]}"/>
    ${thing(moment, middle, 278, 290)}
    <rect x="34" y="34" width="892" height="472" fill="none" stroke="#17343b" stroke-width="4"/>
    ${word(text, 186, 300, 42)}${word(text, 250, 220, 42)}
    ${word(text, 326, 270, 12, '#51686e')}${word(text, 352, 200, 12, '#51686e')}
    <path d="M${text} 146h64" stroke="#c2410c" stroke-width="8"/>`;
}

function sporty(/** @type {number} */ moment) {
  const shift = moment * 70;
  const lines = [120, 176, 372, 428].map(
    (y, index) =>
      `<path d="M${60 + index * 34 + shift} ${y}h${150 - index * 18}" stroke="#ffd27d" stroke-width="9" stroke-linecap="round"/>`,
  );
  return `
    <rect width="960" height="540" fill="#17343b"/>
    <path d="M${330 + shift} 0h210L${330 + shift} 540H${120 + shift}z" fill="#f0813a"/>
    <path d="M${570 + shift} 0h60L${420 + shift} 540h-60z" fill="#ffd27d"/>
    <path d="M0 470 960 400v140H0z" fill="#0f252b"/>
    ${lines.join('')}
    ${thing(moment, 350 + shift, 262, 330, -10)}
    <g transform="translate(590 424) skewX(-14)">
      <rect width="330" height="52" fill="#fff"/><rect x="0" y="64" width="210" height="22" fill="#f0813a"/>
    </g>`;
}

const bright = [
  ['#ffd27d', '#f0813a', '#e86f8b', '#9fe0cf'],
  ['#9fe0cf', '#5aa7a0', '#ffd27d', '#e86f8b'],
  ['#f7b7c3', '#e86f8b', '#ffd27d', '#6aa7e8'],
  ['#a9cdf2', '#6aa7e8', '#ffd27d', '#f0813a'],
];

function vivid(/** @type {number} */ moment) {
  const [ground, first, second, third] = bright[moment] ?? [];
  const confetti = Array.from({ length: 26 }, (_, index) => {
    const x = (index * 197 + moment * 61) % 960;
    const y = (index * 113 + moment * 37) % 540;
    const fill = [first, second, third, '#fff'][index % 4];
    return index % 3
      ? `<circle cx="${x}" cy="${y}" r="${7 + (index % 4) * 3}" fill="${fill}"/>`
      : `<rect x="${x}" y="${y}" width="26" height="10" rx="5" fill="${fill}" transform="rotate(${index * 40} ${x} ${y})"/>`;
  });
  return `
    <rect width="960" height="540" fill="${ground}"/>
    <path d="M0 0h330q30 130-110 170T0 330z" fill="${second}"/>
    <path d="M960 540H560q-10-150 150-170t250-190z" fill="${first}"/>
    ${confetti.join('')}
    <circle cx="480" cy="236" r="196" fill="#fff"/><circle cx="480" cy="236" r="176" fill="${third}"/>
    ${thing(moment, 480, 232, 270)}
    <rect x="280" y="430" width="400" height="66" rx="33" fill="#17343b"/>${word(330, 453, 300, 20, '#fff')}`;
}

export const themes = { md: modern, sp: sporty, vid: vivid };
