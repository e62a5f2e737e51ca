import { describe, expect, test, vi } from 'vitest';
import { exec } from '../../../phone/page/exec';
import { mAdclipManager } from './adclipManager';
import { question, subscription } from './call';
import { bare, type CallForms, list, nativeCall } from './callForms';
import { mUiHandler } from './uiHandler';
import { mUtilityManager } from './utilityManager';

describe('the two phone platforms are sent', () => {
  const cases: [
    string,
    { forms: CallForms },
    unknown[],
    android: unknown[] | undefined,
    ios: unknown[] | undefined,
  ][] = [
    [
      'a value',
      mUtilityManager.showToast,
      ['Saved'],
      ['ToastPlugin', '7019', 'Saved'],
      ['ToastManagerPlugin', 'registerShowToastMessage', ['Saved']],
    ],
    [
      'no value',
      mUtilityManager.openWiFiSettings,
      [],
      ['UtilityManagerPlugin', '7012', ''],
      ['SocketConnectionPlugin', 'openWifiSettings', []],
    ],
    [
      'what only one of them offers',
      mUiHandler.addHandwriting,
      ['/a.png'],
      ['UiHandler', 'addHandwriting', ['/a.png']],
      undefined,
    ],
    [
      'an ad clip command whose code is a text on iOS',
      mAdclipManager.saveADClip,
      ['Clip', true],
      ['ADClipPlugin', '7045', ['Clip', true]],
      ['ADClipPlugin', 'executeCommand', ['7045', 'Clip', true]],
    ],
    [
      'an ad clip command whose code is a number on iOS',
      mAdclipManager.playAdClip,
      [],
      ['ADClipPlugin', '7047', []],
      ['ADClipPlugin', 'executeCommand', [7047]],
    ],
  ];
  test.each(cases)('%s', (_name, { forms }, values, android, ios) => {
    const sent = [false, true].map((isIOS) => nativeCall(forms, isIOS, values));
    expect(sent.map((call) => call && [call.service, call.action, call.args])).toEqual([android, ios]);
  });
});

test('both forms of one call reach the same service', async () => {
  const check = (service: string, action: string, args: unknown) =>
    new Promise((resolve) => exec(resolve, resolve, service, action, args));
  expect(await check('UtilityManagerPlugin', '7024', '.Quillnest/nothing')).toBe(false);
  expect(await check('DownloadPlugin', 'checkWeatherDirExistense', ['.Quillnest/nothing'])).toBe(false);
  expect(await check('UtilityManagerPlugin', '7020', 7)).toBe('There is no model type 7.');
  expect(await check('LFDAutoDiscoveryPlugin', 'setDevicePlayerType', [5])).toBeUndefined();
});

test('a service that this phone lacks fails with its name, and a missing callback is no fault', async () => {
  const selection = question(list('UiHandler', 'addSelection'), undefined);
  await expect(selection()).rejects.toThrow('"UiHandler" that does "addSelection"');
  exec(undefined, undefined, 'UiHandler', 'addSelection', []);
  const clip = question(bare('ADClipPlugin', '7031'), undefined);
  await expect(clip()).rejects.toThrow('"7031"');
});

test('what this platform doesn’t offer fails at once, so that callers can take back what they prepared', () => {
  const fail = vi.fn();
  subscription(undefined, list('Orientation', 'setOrientation'))(() => {}, fail);
  expect(fail).toHaveBeenCalledOnce();
});
