import { beforeEach, describe, expect, test, vi } from 'vitest';
import { CONNECTION_WIFI } from '../../../base/model/connections';
import { CANCEL } from '../../../base/model/displayStates';
import { useLanguageTable } from '../../../base/model/texts';
import {
  CONNECTION_TYPE_ON_OFF_TIMER_UPDATE,
  CONNECTION_TYPE_SCHEDULE_UPLOAD,
  HANDSHAKE_FAIL,
  WRONG_PIN_CODE,
} from '../../../phone/contract/codes';
import { table } from '../../resource/lang/en';
import { mLFDDeviceInfo, mLFDInfoArrayList } from './displayQueue';
import { connectScreen, type ProtocolScreen } from './protocolScreen';
import { initNetworkConnection, stopConnectionService } from './runs';

/** What the phone does when it is asked; tests change it. */
const phone = vi.hoisted(() => ({
  network: 3,
  playerType: 4,
  keptPins: {} as Record<string, string>,
  isFull: false,
  facts: async (_address: string): Promise<unknown> => ({}),
  checkPin: async (_info: { pin: string }): Promise<unknown> => ({}),
  send: async (_address: string): Promise<void> => {},
  cancel: () => {},
  log: [] as string[],
}));

vi.mock('../connection', () => ({ checkConnection: () => phone.network }));
vi.mock('../playerType', () => ({ getActivePlayerType: () => phone.playerType }));
vi.mock('../widgets/busyOverlay', () => ({
  loaderObj: { hideLoader: () => phone.log.push('hideLoader') },
}));
vi.mock('../pins', () => ({
  getMacPinValue: (mac: string) => phone.keptPins[mac] ?? '',
  setMacPinValue: async (mac: string, pin: string) => {
    if (phone.isFull) throw new Error('The disk is full.');
    phone.keptPins[mac] = `kept ${pin.length}`;
  },
  dropMacPinValue: async (mac: string) => {
    delete phone.keptPins[mac];
  },
}));
vi.mock('../toast', () => ({
  showFailure: ({ message }: Error) => phone.log.push(`told ${message}`),
  showToast: (message: string) => phone.log.push(message),
}));
vi.mock('../plugins/networkManager', () => ({
  mNetworkManager: {
    startHandshaking: (address: string) => phone.facts(address),
    verifyPIN: (info: { pin: string }) => phone.checkPin(info),
    stopNetworkService: async () => phone.log.push('closed'),
    startUploading: (
      report: (event: unknown) => void,
      fail: (reason: string) => void,
      { target }: { target: { address: string } },
    ) => {
      phone.log.push(`connected ${target.address}`);
      report({ progress: 50 });
      phone.send(target.address).then(
        () => report({ answer: null }),
        (error: Error) => fail(error.message),
      );
    },
    updateOnOffTimerInfo: ({ target }: { target: { address: string } }) => phone.send(target.address),
    cancelExcutingTask: async () => phone.cancel(),
  },
}));

/** A screen that writes down what it hears. */
function listen(own: Partial<ProtocolScreen> = {}): void {
  const names = new Proxy(own, {
    get: (_own, name: keyof ProtocolScreen) =>
      ((...values: unknown[]) => {
        phone.log.push([name, ...values].join(' '));
        (own[name] as ((...values: unknown[]) => void) | undefined)?.(...values);
      }) as never,
  });
  connectScreen(names);
}

beforeEach(() => {
  useLanguageTable(table);
  const rest = { network: CONNECTION_WIFI, playerType: 4, keptPins: {}, isFull: false };
  Object.assign(phone, { ...rest, log: [], cancel: () => {} });
  phone.send = async () => {};
  mLFDInfoArrayList.length = 0;
  listen();
});

/** Queues displays as a screen does: the topmost of its list at the end. */
function queue(...names: string[]) {
  const devices = names.map((name) =>
    mLFDDeviceInfo({ mDeviceName: name, mDeviceId: name, mDeviceIP: name, mMetaInfo: '{"exportfile":{}}' }),
  );
  mLFDInfoArrayList.push(...devices.toReversed());
  return devices;
}

const failing =
  (name: string, reason = '8007') =>
  async (address: string) => {
    if (address === name) throw new Error(reason);
  };

/** A transfer that goes on until it is cancelled. */
const endless = (name: string) => (address: string) =>
  new Promise<void>((resolve, reject) => {
    if (address !== name) resolve();
    phone.cancel = () => reject(new Error('canceled'));
  });

const progress = (name: string) => [
  `initProgressBar ${name}`,
  `connected ${name}`,
  `updateExportProgressBar ${name} 50`,
];

describe('sending to displays', () => {
  const send = () => initNetworkConnection(CONNECTION_TYPE_SCHEDULE_UPLOAD);

  test('one after the other, the topmost first; a failure doesn’t stop the others', async () => {
    queue('A', 'B', 'C');
    phone.send = failing('B');
    await send();
    expect(phone.log).toEqual([
      ...progress('A'),
      'uploadCompleteSuccess 2',
      ...progress('B'),
      'uploadFailed B 1 8007',
      ...progress('C'),
      'uploadCompleteSuccess 0',
      'allUploadFinish',
    ]);
  });

  test('the next display waits until the screen’s order to close was carried out', async () => {
    queue('A', 'B');
    listen({ uploadCompleteSuccess: () => stopConnectionService() });
    await send();
    expect(phone.log.indexOf('closed')).toBeLessThan(phone.log.indexOf('connected B'));
  });

  test('a display that is cancelled before its turn gets no connection', async () => {
    const [, second] = queue('A', 'B', 'C');
    listen({
      uploadCompleteSuccess: () => Object.assign(second ?? {}, { isCanceled: true, mStatus: CANCEL }),
    });
    await send();
    expect(phone.log.filter((line) => / B|Success 1|reset|Finish/.test(line))).toEqual(['allUploadFinish']);
  });

  test('one that is cancelled during its turn ends at once, and the run goes on', async () => {
    const [first] = queue('A', 'B');
    phone.send = endless('A');
    listen({ initProgressBar: (row) => row === 'A' && Object.assign(first ?? {}, { isCanceled: true }) });
    await send();
    expect(phone.log).toEqual([
      ...progress('A'),
      'uploadCancel A',
      ...progress('B'),
      'uploadCompleteSuccess 0',
      'allUploadFinish',
    ]);
  });

  test.each([
    ['A', 'ABC', ['uploadCancel A', 'resetCancelUI 0']],
    ['B', 'ABC', ['uploadCompleteSuccess 2', 'uploadCancel B', 'resetCancelUI 1', 'allUploadFinish']],
    ['A', 'A', ['uploadCancel A', 'resetCancelUI 0']],
  ])('all are cancelled while %s of %s is served', async (served, names, expected) => {
    const devices = queue(...names);
    phone.send = endless(served);
    listen({
      initProgressBar: (row) => {
        if (row === served) for (const device of devices) device.isCanceled = true;
      },
    });
    await send();
    expect(phone.log.filter((line) => /^(upload|reset|all)/.test(line))).toEqual(expected);
  });

  test.each([
    ['is refused', WRONG_PIN_CODE],
    ['belongs to a display that is another one now', HANDSHAKE_FAIL],
  ])('a PIN that %s is forgotten, and the screen hears of it', async (_case, reason) => {
    const [device] = queue('A');
    Object.assign(device ?? {}, { mMacAddr: 'aa', mPin: 'kept' });
    phone.keptPins = { aa: 'kept' };
    phone.send = failing('A', reason);
    await send();
    expect(phone.log.slice(3)).toEqual([
      'updatePinInDeviceList 0',
      `uploadFailed A 0 ${reason}`,
      'allUploadFinish',
    ]);
    expect(phone.keptPins).toEqual({});
  });

  test('timers are told in their own words', async () => {
    queue('A', 'B');
    phone.send = failing('B');
    await initNetworkConnection(CONNECTION_TYPE_ON_OFF_TIMER_UPDATE);
    expect(phone.log).toEqual([
      'initProgressBarTimer A',
      'updateExportProgressBar A 100',
      'onOffTimerUpdateSuccess 1 A',
      'initProgressBarTimer B',
      'onOffTimerUpdateFail 0 B 8007',
      'onOffTimerUpdateCompleted',
    ]);

    phone.log = [];
    mLFDInfoArrayList.length = 0;
    const [device] = queue('C');
    phone.send = endless('C');
    listen({ initProgressBarTimer: () => Object.assign(device ?? {}, { isCanceled: true }) });
    await initNetworkConnection(CONNECTION_TYPE_ON_OFF_TIMER_UPDATE);
    expect(phone.log.slice(1)).toEqual([
      'onOffTimerCanceled C',
      'resetOnOffCancelUI 0',
      'onOffTimerUpdateCompleted',
    ]);
  });
});
