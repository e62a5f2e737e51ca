import { html, render } from 'lit-html';
import { unsafeSVG } from 'lit-html/directives/unsafe-svg.js';
import closeIcon from 'lucide-static/icons/x.svg?raw';
import { phoneLayer } from './layer';

const player = document.createElement('div');

function close(): void {
  render('', player);
}

/** Plays a moving picture over the screen until it is tapped. One of another site opens there. */
export function playVideo(_video: string, address: string): void {
  if (new URL(address, location.href).origin !== location.origin) {
    window.open(address, '_blank', 'noopener');
    return;
  }
  const closeByKey = (event: KeyboardEvent) => {
    if (!['Escape', 'Enter', ' '].includes(event.key)) return;
    event.preventDefault();
    close();
  };
  phoneLayer().append(player);
  // An address of its own makes the picture start at its first frame each time.
  render(
    html`
      <div class="player" role="dialog" @click=${close} @keydown=${closeByKey}>
        <img src="${address}?${Date.now()}" alt="">
        <button type="button" aria-label="×">${unsafeSVG(closeIcon)}</button>
      </div>`,
    player,
  );
  player.querySelector('button')?.focus();
}
