/** Things that shops sell, each drawn into a square of 200. */

const coffee = `
  <ellipse cx="94" cy="172" rx="84" ry="14" fill="#fff"/>
  <ellipse cx="94" cy="169" rx="60" ry="8" fill="#d9dedc"/>
  <path d="M144 92h14a26 26 0 0 1 0 52h-18" fill="none" stroke="#fff" stroke-width="13"/>
  <path d="M36 78h116v34a54 54 0 0 1-54 54h-8a54 54 0 0 1-54-54z" fill="#fff"/>
  <path d="M152 78v34a54 54 0 0 1-54 54h-8q44-14 44-88z" fill="#e3e8e6"/>
  <ellipse cx="94" cy="78" rx="58" ry="13" fill="#fff"/>
  <ellipse cx="94" cy="79" rx="49" ry="9" fill="#8a4b2a"/>
  <path d="M74 54q-14-14 0-26t0-24M104 54q-14-14 0-26t0-24" fill="none" stroke="#fff" stroke-width="8" stroke-linecap="round" opacity=".75"/>`;

const burger = `
  <path d="M24 86q0-62 76-62t76 62z" fill="#e59a4b"/>
  <path d="M176 86q0-40-34-54 14 20 10 54z" fill="#cf7f33"/>
  <g fill="#fff1d6"><ellipse cx="70" cy="54" rx="7" ry="4.5"/><ellipse cx="104" cy="44" rx="7" ry="4.5"/><ellipse cx="130" cy="62" rx="7" ry="4.5"/><ellipse cx="96" cy="70" rx="7" ry="4.5"/></g>
  <path d="M16 90h168v10q-12 16-24 2-12 16-26 0-14 16-28 0-14 16-28 0-14 16-28 0-12 16-24 0-6 6-10-2z" fill="#7fb069"/>
  <path d="M22 110h156v12H22z" fill="#c8402f"/>
  <path d="M24 120h152l-26 20-20-14-30 18-26-18-22 10z" fill="#ffd27d"/>
  <rect x="20" y="126" width="160" height="24" rx="12" fill="#6d3b23"/>
  <path d="M24 120h152l-30 16-18-10-28 14-24-14-22 8z" fill="#ffd27d"/>
  <path d="M24 152h152v8a22 22 0 0 1-22 22H46a22 22 0 0 1-22-22z" fill="#e59a4b"/>`;

const bag = `
  <path d="M66 72V50a34 34 0 0 1 68 0v22" fill="none" stroke="#17343b" stroke-width="9"/>
  <path d="M34 66h132l14 122H20z" fill="#f0813a"/>
  <path d="M136 66h30l14 122h-32z" fill="#c2410c"/>
  <circle cx="66" cy="82" r="6" fill="#17343b"/><circle cx="134" cy="82" r="6" fill="#17343b"/>
  <path d="M94 164q-34-22-34-42a18 18 0 0 1 34-8 18 18 0 0 1 34 8q0 20-34 42z" fill="#fff"/>`;

const iceCream = `
  <path d="M62 104h78l-39 92z" fill="#e0a560"/>
  <path d="M74 132l42 32M86 160l18 14M128 132l-42 32M68 116l14 0M90 104l32 38M112 104l-34 38" stroke="#b97c3b" stroke-width="4"/>
  <circle cx="76" cy="80" r="33" fill="#f7b7c3"/><circle cx="127" cy="80" r="33" fill="#9fe0cf"/>
  <circle cx="101" cy="46" r="35" fill="#fff1d6"/>
  <path d="M52 98q10 16 24 6 12 14 25 2 13 12 26 0 14 10 24-6v-8H52z" fill="#fff1d6"/>
  <path d="M84 28q10-12 26-8" fill="none" stroke="#fff" stroke-width="7" stroke-linecap="round"/>
  <circle cx="104" cy="10" r="10" fill="#c8402f"/>`;

export const things = [coffee, burger, bag, iceCream];

/** A thing of a size around a place. @param {number} index @param {number} x @param {number} y @param {number} size */
export function thing(index, x, y, size, turn = 0) {
  const scale = size / 200;
  return `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${scale}) translate(-100 -100)">${things[index]}</g>`;
}

/** A bar in place of a word. @param {number} x @param {number} y @param {number} width @param {number} height */
export const word = (x, y, width, height, fill = '#17343b', more = '') =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${height / 2}" fill="${fill}" ${more}/>`;
