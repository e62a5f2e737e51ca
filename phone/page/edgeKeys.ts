import { html, render } from 'lit-html';
import { unsafeSVG } from 'lit-html/directives/unsafe-svg.js';
import backIcon from 'lucide-static/icons/chevron-left.svg?raw';
import wifiIcon from 'lucide-static/icons/wifi.svg?raw';
import wifiOffIcon from 'lucide-static/icons/wifi-off.svg?raw';
import { pressBackKey } from './backKey';
import { phoneLayer } from './layer';
import { showToast } from './toast';
import { isWifiOn, listenToWifi, switchWifi } from './wifi';

const backWords: Partial<Record<string, string>> = {
  de: 'Zurück',
  es: 'Atrás',
  fr: 'Retour',
  it: 'Indietro',
  ko: '뒤로',
  pl: 'Wstecz',
  pt: 'Voltar',
  ru: 'Назад',
  sv: 'Tillbaka',
  th: 'ย้อนกลับ',
  tr: 'Geri',
  zh: '返回',
};
const backWord = backWords[navigator.language.slice(0, 2)] ?? 'Back';

const keys = document.createElement('div');
let panelOpen = false;

function draw(): void {
  const on = isWifiOn();
  const panel = html`
    <div class="shade" @click=${() => showPanel(false)}></div>
    <form class="panel" role="dialog" aria-label="Wi-Fi" @keydown=${closeByKey}>
      <label>${unsafeSVG(on ? wifiIcon : wifiOffIcon)} Wi-Fi
        <input type="checkbox" role="switch" .checked=${on} @change=${change}>
      </label>
    </form>`;
  render(
    html`
      <nav class="edge">
        <button type="button" class="back" aria-label=${backWord} @click=${pressBackKey}>${unsafeSVG(backIcon)}</button>
        <button type="button" aria-label="Wi-Fi" aria-expanded=${panelOpen} @click=${() => showPanel(!panelOpen)}>
          ${unsafeSVG(on ? wifiIcon : wifiOffIcon)}
        </button>
      </nav>
      ${panelOpen ? panel : ''}`,
    keys,
  );
}

/** The back key closes what the phone shows before the screen hears of it. */
function closeByKey(event: KeyboardEvent): void {
  if (event.key !== 'Escape') return;
  event.preventDefault();
  showPanel(false);
}

async function change({ target }: Event): Promise<void> {
  await switchWifi((target as HTMLInputElement).checked).catch((error: Error) => showToast(error.message));
  draw();
}

/** The phone's Wi-Fi settings: one switch. */
export function showPanel(open: boolean): void {
  panelOpen = open;
  draw();
  if (open) keys.querySelector('input')?.focus();
}

/** Draws the phone's own keys at the edge of the screen. */
export function drawEdgeKeys(): void {
  phoneLayer().append(keys);
  listenToWifi(draw);
  draw();
}
