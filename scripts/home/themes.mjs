import { thing, word } from './things.mjs';

/*
 * Four moments of a clip in each theme, in a frame of 1920 by 1080: what a shop sells stands for its photos, bars stand
 * for its words.
 */

const walls = ['#7fa9aa', '#efc27f', '#b5cdc8', '#e8a088'];
const tables = ['#5f8c8e', '#dca35a', '#93b3ac', '#d58468'];

/** A photo that fills the frame. @param {number} index @param {number} x @param {number} size */
export const photo = (index, x, size, y = 540) => `
  <path d="M0 0h1920v1080H0z" fill="${walls[index]}"/>
  <path d="M0 ${y + size * 0.3}h1920v1080H0z" fill="${tables[index]}"/>
  <ellipse cx="${x}" cy="${y + size * 0.46}" rx="${size * 0.46}" ry="${size * 0.05}" opacity=".18"/>
  ${thing(index, x, y, size)}`;

/** What is seen of a drawing through a shape. @param {string} shape @param {string} drawing */
const through = (shape, drawing) =>
  `<clipPath id="window">${shape}</clipPath><g clip-path="url(#window)">${drawing}</g>`;

/** @param {string} fill */
const ground = (fill, opacity = 1) => `<path d="M0 0h1920v1080H0z" fill="${fill}" opacity="${opacity}"/>`;

/** @param {number} x @param {number} y @param {number} width @param {number} height */
const pane = (x, y, width, height, fill = '', round = 0) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${round}" fill="${fill}"/>`;

/** @param {number} x @param {number} y @param {number} size */
const disc = (x, y, size, fill = '') => `<circle cx="${x}" cy="${y}" r="${size}" fill="${fill}"/>`;

/** A band that leans to the right. @param {number} x @param {number} width */
const band = (x, width, fill = '', y = 0, height = 1080) =>
  `<path d="M${x} ${y}h${width}l${-0.26 * height} ${height}h${-width}z" fill="${fill}"/>`;

const cup = photo(0, 1220, 620, 430);
const burger = photo(1, 960, 760);

/** Photos as prints on paper, straight lines, a thin accent. */
function modern() {
  const [paper, accent] = ['#f5f1e9', '#c2410c'];
  const bag = photo(2, 1254, 560);
  return [
    ground(paper) + through(pane(56, 56, 1808, 772), cup) + word(56, 910, 748, 84),
    ground(paper) + through(pane(56, 56, 1808, 968), burger),
    bag + ground(paper, 0.86) + pane(860, 28, 788, 1024, paper) + through(pane(888, 56, 732, 968), bag),
    ground(paper) +
      through(pane(0, 0, 940, 1080), photo(3, 470, 700)) +
      word(1060, 282, 736, 93) +
      word(1060, 455, 480, 93) +
      pane(1060, 634, 120, 12, accent) +
      word(1060, 730, 640, 74, accent),
  ];
}

/** All leans and runs to the right. */
function sporty() {
  const [night, orange, yellow] = ['#0f252b', '#ee6217', '#ffc845'];
  const bag = photo(2, 760, 560);
  return [
    cup +
      band(-28, 1330, night, 800, 200) +
      band(1326, 44, orange, 800, 200) +
      band(1390, 20, yellow, 800, 200) +
      word(96, 851, 825, 93, '#fff'),
    ground(night) + through(band(290, 1620), burger) + band(258, 32, orange) + band(1910, 32, yellow),
    bag + ground(night, 0.84) + band(476, 848, orange) + through(band(500, 800), bag),
    ground(night) +
      band(1170, 20, yellow) +
      band(1236, 1048, orange) +
      through(band(1260, 1000), photo(3, 1520, 700)) +
      word(110, 282, 720, 105, '#fff') +
      word(110, 477, 480, 105, '#fff') +
      word(110, 710, 592, 74, yellow),
  ];
}

/** Discs in bright colours grow out of the corners. */
function vivid() {
  const [sun, coral, mint, sky] = ['#ffcf4d', '#d23b56', '#8fdcc6', '#5b9fe6'];
  const bag = photo(2, 1254, 560);
  return [
    cup +
      disc(350, 800, 440, coral) +
      disc(820, 1000, 120, sun) +
      disc(90, 290, 70, mint) +
      disc(1850, 60, 210, sun) +
      disc(1590, 50, 60, sky) +
      word(75, 647, 570, 105, '#fff') +
      word(174, 842, 372, 105, '#fff'),
    ground(sky) +
      through(pane(48, 48, 1824, 984, '', 110), burger) +
      disc(1770, 950, 190, sun) +
      disc(1500, 1030, 60, coral),
    bag +
      ground(mint, 0.9) +
      pane(862, 30, 784, 1020, '#fff', 136) +
      through(pane(888, 56, 732, 968, '', 110), bag) +
      disc(150, 950, 190, sun) +
      disc(420, 1030, 60, coral),
    ground(sun) +
      disc(1740, 130, 300, coral) +
      disc(980, 980, 150, mint) +
      disc(60, 60, 200, mint) +
      disc(1370, 540, 486, '#fff') +
      through(disc(1370, 540, 460), photo(3, 1370, 700)) +
      word(110, 261, 681, 112) +
      word(110, 468, 444, 112) +
      word(110, 700, 592, 74, '#a82a44'),
  ];
}

export const themes = { md: modern(), sp: sporty(), vid: vivid() };
