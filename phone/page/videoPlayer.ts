import { html, render, type TemplateResult } from 'lit-html';
import { unsafeSVG } from 'lit-html/directives/unsafe-svg.js';
import closeIcon from 'lucide-static/icons/x.svg?raw';
import { text } from '../../base/model/texts';
import { opened } from './backKey';
import { phoneLayer } from './layer';

const player = document.createElement('div');

/** Shows something over the screen until it is tapped beside its own buttons. */
function show(name: string, content: TemplateResult, gone = () => {}): void {
  const before = document.activeElement;
  const closed = opened(close);
  function close(): void {
    closed();
    render('', player);
    gone();
    if (before instanceof HTMLElement) before.focus();
  }
  phoneLayer().append(player);
  render(
    html`
      <div class="player" role="dialog" aria-label=${name} @click=${close}>
        ${content}
        <button type="button" aria-label="×">${unsafeSVG(closeIcon)}</button>
      </div>`,
    player,
  );
  player.querySelector('button')?.focus();
}

/** Plays a moving picture. One of another site opens there. */
export function playVideo(_video: string, address: string): void {
  if (new URL(address, location.href).origin !== location.origin) {
    window.open(address, '_blank', 'noopener');
    return;
  }
  // An address of its own makes the picture start at its first frame each time.
  show(text('QuickStart', 'COM_TV_SID_TUTORIAL'), html`<img src="${address}?${Date.now()}" alt="">`);
}

/** Plays a film with its sound. */
export function playFilm(file: Blob): void {
  const address = URL.createObjectURL(file);
  const stay = (event: Event) => event.stopPropagation();
  const film = html`<video src=${address} controls autoplay playsinline @click=${stay}></video>`;
  show(text('QuickStart', 'PDX_SID_AD_CLIP'), film, () => URL.revokeObjectURL(address));
}
