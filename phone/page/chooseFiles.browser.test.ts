import { expect, onTestFinished, test, vi } from 'vitest';
import { loadLocale } from '../../app/common/language';
import { chooseFiles } from './chooseFiles';
import { phoneLayer } from './layer';
import { showKeptToast, showToast } from './toast';

test('if the page is lost while the user chooses files, the next one says so, even if a toast was visible', async () => {
  await loadLocale('en');
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const toast = () => phoneLayer().querySelector('output.shown')?.textContent ?? '';
  showToast('Saved successfully.');
  const choosing = chooseFiles({});
  vi.runAllTimers();
  showKeptToast();
  expect(toast()).toMatch(/wasn't added/);
  vi.runAllTimers();

  phoneLayer().querySelector('input[type=file]')?.dispatchEvent(new Event('cancel'));
  expect(await choosing).toEqual([]);
  showKeptToast();
  expect(toast()).toBe('');
});
