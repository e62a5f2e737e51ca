import { afterEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { loadLocale } from '../../app/common/language';
import { pressBackKey } from './backKey';
import { drawByHand } from './drawingPad/pad';
import { phoneLayer } from './layer';
import { showPreview } from './preview/player';
import { testRecord } from './preview/testRecord';
import { playFilm, playVideo } from './videoPlayer';

afterEach(() => document.querySelector('main')?.remove());

const record = testRecord(false, {
  photos: ['', ''],
  video: '',
  sound: '',
  picture: '',
  dial: '',
  hand: '',
  feed: '',
});

test.each<[string, () => unknown]>([
  ['the preview', () => showPreview(JSON.stringify(record))],
  ['an ad clip', () => playFilm(new Blob())],
  ['a tutorial', () => playVideo('', '/missing.webp')],
  ['the drawing pad', () => drawByHand().catch(() => undefined)],
])('keys can’t press what %s covers', async (_name, open) => {
  await loadLocale('en');
  document.body.insertAdjacentHTML('afterbegin', '<main><button>Home</button></main>');
  const button = document.querySelector('main button') as HTMLElement;
  button.focus();
  open();
  await vi.waitFor(() => expect(phoneLayer().activeElement).not.toBeNull());
  for (let time = 0; time < 20; time++) {
    await userEvent.keyboard('{Tab}');
    expect(document.activeElement).not.toBe(button);
  }
  pressBackKey();
  await vi.waitFor(() => expect(document.activeElement).toBe(button));
});
