import { expect, onTestFinished, test, vi } from 'vitest';
import { phoneLayer } from '../../phone/page/layer';
import { loadLocale } from './language';
import { files } from './plugins/files';
import { showFailure } from './toast';

test.each([
  [507, 'Not enough space.'],
  [403, 'Please try again later.'],
])('what a user hears of a file that the phone refuses with %i', async (status, told) => {
  await loadLocale('en');
  onTestFinished(() => void vi.unstubAllGlobals());
  vi.stubGlobal('fetch', async () => Response.json({ error: 'It is so.' }, { status }));
  await files.write('a', '').catch((error: Error) => showFailure(error, 'test'));
  await expect.poll(() => phoneLayer().querySelector('output')?.textContent).toBe(told);
});
