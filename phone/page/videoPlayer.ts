import { html, render } from 'lit-html';
import { unsafeSVG } from 'lit-html/directives/unsafe-svg.js';
import closeIcon from 'lucide-static/icons/x.svg?raw';
import { text } from '../../base/model/texts';
import { opened } from './backKey';
import { phoneLayer } from './layer';

const player = document.createElement('div');

/** Plays a moving picture over the screen until it is tapped. One of another site opens there. */
export function playVideo(_video: string, address: string): void {
  if (new URL(address, location.href).origin !== location.origin) {
    window.open(address, '_blank', 'noopener');
    return;
  }
  const before = document.activeElement;
  const closed = opened(close);
  function close(): void {
    closed();
    render('', player);
    if (before instanceof HTMLElement) before.focus();
  }
  phoneLayer().append(player);
  // An address of its own makes the picture start at its first frame each time.
  render(
    html`
      <div class="player" role="dialog" aria-label=${text('QuickStart', 'COM_TV_SID_TUTORIAL')} @click=${close}>
        <img src="${address}?${Date.now()}" alt="">
        <button type="button" aria-label="×">${unsafeSVG(closeIcon)}</button>
      </div>`,
    player,
  );
  player.querySelector('button')?.focus();
}
