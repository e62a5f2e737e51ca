import { html, type TemplateResult } from 'lit-html';
import { onSlide } from '../../../base/touch/slider';
import { MAX_FONT_SIZE, MIN_FONT_SIZE } from '../model/menuItems';
import { type Menu, rangeInput } from './menu';

/** how long a number below the smallest size may still grow, in milliseconds */
const patience = 1500;

const slider = rangeInput('Font size', MIN_FONT_SIZE, MAX_FONT_SIZE);
slider.className = 'sizes';
const field = document.createElement('input');
Object.assign(field, { type: 'number', min: 0, max: MAX_FONT_SIZE, ariaLabel: 'Font size' });

/** the menu whose size is changed */
let menu: Menu | undefined;
/** runs while a typed number waits */
let waiting: ReturnType<typeof setTimeout> | undefined;

function show(size: number): void {
  slider.valueAsNumber = size;
  field.valueAsNumber = size;
}

function take(size: number): void {
  show(size);
  menu?.report('font-size-update', `${size}px`);
}

export function forgetTyped(): void {
  clearTimeout(waiting);
  waiting = undefined;
}

/** Takes over a small number that still waits. */
export function takeTyped(): void {
  if (waiting === undefined) return;
  forgetTyped();
  if (field.value !== '') take(Math.max(Math.trunc(field.valueAsNumber), 0));
}

field.addEventListener('input', () => {
  forgetTyped();
  const size = Math.trunc(field.valueAsNumber);
  if (size >= MIN_FONT_SIZE) take(Math.min(size, MAX_FONT_SIZE));
  else waiting = setTimeout(takeTyped, patience);
});

onSlide(slider, {
  change(size) {
    field.valueAsNumber = size;
    menu?.report('font-size', `${size}px`);
  },
  stop: (size) => menu?.report('font-size-update', `${size}px`),
});

export function openSizes(opened: Menu): void {
  menu = opened;
  show(Math.trunc(opened.text.fontSize ?? Number.parseFloat(getComputedStyle(opened.cover).fontSize)));
}

export const sizePanel = (): TemplateResult => html`
  <div class="sizeRow sliders"><small>A</small>${slider}<big>A</big>${field}</div>`;
