import { expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { opened } from './backKey';
import { phoneLayer } from './layer';
import { phoneReady, surroundScreen } from './phone';
import { showToast } from './toast';
import { phoneUserAgent } from './userAgent';
import { isWifiOn, listenToWifi } from './wifi';

test.each([
  ['Mozilla/5.0 (X11; Linux x86_64) Chrome/140', 0, /Android$/],
  ['Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) Safari/605', 5, /iPad$/],
  ['Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) Safari/605', 0, /Android$/],
  ['Mozilla/5.0 (iPhone; CPU iPhone OS 18_0 like Mac OS X)', 5, /Mac OS X\)$/],
])('the phone that %s is', (own, touchPoints, phone) => {
  expect(phoneUserAgent(own, touchPoints)).toMatch(phone);
});

test('a notice shows its text as text and goes by itself', () => {
  vi.useFakeTimers();
  showToast('<b>Saved</b>');
  const toast = phoneLayer().querySelector('output');
  expect([toast?.textContent, toast?.className]).toEqual(['<b>Saved</b>', 'toast shown']);
  vi.advanceTimersByTime(2000);
  expect(toast?.className).toBe('toast');
  vi.useRealTimers();
});

test('the keys at the edge: back, Escape, and Wi-Fi for every tab', async () => {
  await phoneReady();
  surroundScreen();
  const back = vi.fn();
  const wifi = vi.fn();
  opened(back);
  listenToWifi(wifi);
  const [backKey, wifiKey] = phoneLayer().querySelectorAll<HTMLElement>('.edge button');

  await userEvent.click(backKey as HTMLElement);
  await userEvent.keyboard('{Escape}');
  expect(back).toHaveBeenCalledTimes(2);

  await userEvent.click(wifiKey as HTMLElement);
  await userEvent.click(phoneLayer().querySelector('input') as HTMLElement);
  await vi.waitFor(() => expect(wifi.mock.calls).toEqual([[false]]));
  expect(isWifiOn()).toBe(false);
  await userEvent.click(phoneLayer().querySelector('input') as HTMLElement);
  await vi.waitFor(() => expect(wifi.mock.calls).toEqual([[false], [true]]));

  const otherTab = new BroadcastChannel('wifi');
  otherTab.postMessage(false);
  await vi.waitFor(() => expect(isWifiOn()).toBe(false));
  otherTab.close();
});
