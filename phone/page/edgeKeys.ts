import { html, nothing, render } from 'lit-html';
import { unsafeSVG } from 'lit-html/directives/unsafe-svg.js';
import backIcon from 'lucide-static/icons/chevron-left.svg?raw';
import wifiIcon from 'lucide-static/icons/wifi.svg?raw';
import wifiOffIcon from 'lucide-static/icons/wifi-off.svg?raw';
import { text } from '../../base/model/texts';
import { opened, pressBackKey } from './backKey';
import { backWord } from './backWord';
import { phoneLayer } from './layer';
import { showToast } from './toast';
import { isWifiOn, listenToWifi, switchWifi } from './wifi';

/** How long the keys stay open when the app starts, and after the last touch, in milliseconds. */
const startTime = 2000;
const restTime = 4000;
/** Up to so many pixels from the upper edge a mouse opens them without a click. */
const edge = 4;
/** Marks a session of which the start was seen. */
const startedKey = 'phoneKeysSeen';

const keys = {
  isOpen: false,
  /** The app has sent the user here: all else is dark, and the keys stay until they are closed. */
  isSettings: false,
  /** says that the settings are gone */
  gone: () => {},
  /** what had the focus before */
  opener: null as Element | null,
};
const root = document.createElement('div');
let closing: ReturnType<typeof setTimeout> | undefined;

function draw(): void {
  const isOn = isWifiOn();
  const back = backWord();
  render(
    html`
      ${keys.isSettings ? html`<div class="shade" @click=${close}></div>` : nothing}
      <button type="button" class="handle" aria-label="${back}, Wi-Fi" ?inert=${keys.isOpen}
        @click=${openByTap} @pointermove=${openByMouse}></button>
      <nav class=${keys.isOpen ? 'keys open' : 'keys'} ?inert=${!keys.isOpen}>
        <button type="button" class="back" aria-label=${back}
          @click=${pressBackKey}>${unsafeSVG(backIcon)}</button>
        <label>${unsafeSVG(isOn ? wifiIcon : wifiOffIcon)}
          <input type="checkbox" role="switch" class="switch" aria-label="Wi-Fi" .checked=${isOn} @change=${change}>
        </label>
        ${isOn ? nothing : html`<p>${text('Settings', 'PDX_SID_WIFI_TURNED_OFF')}</p>`}
      </nav>`,
    root,
  );
}

function open(time = restTime): void {
  keys.isOpen = true;
  draw();
  closeAfter(time);
}

function close(): void {
  const { opener, gone } = keys;
  Object.assign(keys, { isOpen: false, isSettings: false, opener: null, gone: () => {} });
  gone();
  draw();
  if (opener instanceof HTMLElement) opener.focus();
}

/** Whoever uses them with a keyboard is not hurried. */
function closeAfter(time: number): void {
  clearTimeout(closing);
  if (!keys.isSettings)
    closing = setTimeout(() => (root.querySelector(':focus-visible') ? closeAfter(time) : close()), time);
}

function openByTap({ detail }: MouseEvent): void {
  open();
  // The focus stays where a finger left it; a keyboard's goes along.
  if (detail === 0) root.querySelector<HTMLElement>('.back')?.focus();
}

function openByMouse({ pointerType, clientY }: PointerEvent): void {
  if (pointerType === 'mouse' && clientY < edge) open();
}

/** A touch beside the open keys closes them, and does what it was meant for as well. */
function noticeTouch(event: Event): void {
  if (!keys.isOpen || keys.isSettings) return;
  if (event.composedPath().includes(root)) closeAfter(restTime);
  else close();
}

async function change({ target }: Event): Promise<void> {
  await switchWifi((target as HTMLInputElement).checked).catch((error: Error) => showToast(error.message));
  draw();
}

/** The phone's Wi-Fi settings: one switch. */
export function openWifiSettings(): void {
  Object.assign(keys, { isSettings: true, opener: document.activeElement, gone: opened(close) });
  open();
  root.querySelector('input')?.focus();
}

/** Draws the phone's own keys: a tab at the upper edge of the screen opens them. */
export function drawEdgeKeys(): void {
  phoneLayer().append(root);
  // A finger on them leaves the focus where it is, as on a phone's real keys.
  root.addEventListener('mousedown', (event) => event.preventDefault());
  addEventListener('pointerdown', noticeTouch, true);
  listenToWifi(draw);
  draw();
  if (sessionStorage.getItem(startedKey)) return;
  sessionStorage.setItem(startedKey, 'true');
  open(startTime);
}
