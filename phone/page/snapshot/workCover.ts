import { html, render } from 'lit-html';
import { unsafeSVG } from 'lit-html/directives/unsafe-svg.js';
import ringIcon from 'lucide-static/icons/loader-circle.svg?raw';
import { phoneLayer } from '../layer';
import { nextFrame } from '../nextFrame';
import type { Area } from './readPage';

/** Ends once the next frame has gone to the screen. */
const nextFrameShown = () => nextFrame().then(() => new Promise((resolve) => setTimeout(resolve)));

/**
 * Holds off touches while the picture is taken, and shows after a moment that work is under way. Answers what takes it
 * away; whoever asked for the picture then has a frame's time to lay an overlay of his own there, so that nothing
 * flickers.
 */
export async function showWork({ left, top, width, height }: Area): Promise<() => void> {
  const cover = document.createElement('div');
  cover.className = 'work';
  const place = `left: ${left}px; top: ${top}px; width: ${width}px; height: ${height}px`;
  render(html`<div style=${place}></div><span>${unsafeSVG(ringIcon)}</span>`, cover);
  cover.style.setProperty('--foot', `${top + height}px`);
  cover.style.setProperty('--side', `${left + width}px`);
  phoneLayer().append(cover);
  // What is on the screen by then goes on moving while painting keeps the page busy, for seconds on a slow phone.
  await nextFrameShown();
  return () => setTimeout(() => cover.remove(), 50);
}
