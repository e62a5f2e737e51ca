import { html } from 'lit-html';
import { text } from '../model/texts';

/** The hint above items that have to be held and dragged: a tap doesn't add them. */
export const dragHint = () =>
  html`<p class="hint"><span>${text('CoachMark', 'PDX_SID_TAP_HOLD_DRAG_ITEM')}</span></p>`;

/** Highlights the hint in a sheet when the user taps something that can only be dragged, as its cursor shows. */
export function highlightHint({ target, currentTarget }: Event): void {
  if (getComputedStyle(target as Element).cursor !== 'grab') return;
  const look = { backgroundColor: 'var(--also-selected)', color: 'var(--ink)' };
  (currentTarget as Element).querySelector('.hint > span')?.animate([look, look, {}], 2000);
}
