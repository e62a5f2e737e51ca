import { beforeEach, describe, expect, test, vi } from 'vitest';
import { CONNECTION_NONE, CONNECTION_WIFI } from '../../../base/model/connections';
import {
  CANCEL,
  STATE_FAIL_CONNECTION,
  STATE_SUPPORTED,
  STATE_UNSUPPORTED,
  STATE_UPDATE_REQ,
} from '../../../base/model/displayStates';
import { useLanguageTable } from '../../../base/model/texts';
import {
  CONNECTION_TYPE_ON_OFF_TIMER_UPDATE,
  CONNECTION_TYPE_SCHEDULE_UPLOAD,
  DEVICE_BLOCKED,
  HANDSHAKE_FAIL,
  WRONG_PIN_CODE,
} from '../../../phone/contract/codes';
import type { DisplayRecord } from '../../../phone/contract/displays';
import { table } from '../../resource/lang/en';
import { mLFDDeviceInfo, mLFDInfoArrayList } from './displayQueue';
import { mProtocolManager, updateManuallyAddedIP } from './protocolManager';
import { connectScreen, type ProtocolScreen } from './protocolScreen';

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
  const send = () => mProtocolManager.initNetworkConnection(CONNECTION_TYPE_SCHEDULE_UPLOAD);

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
    listen({ uploadCompleteSuccess: () => mProtocolManager.stopConnectionService() });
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
    await mProtocolManager.initNetworkConnection(CONNECTION_TYPE_ON_OFF_TIMER_UPDATE);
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
    await mProtocolManager.initNetworkConnection(CONNECTION_TYPE_ON_OFF_TIMER_UPDATE);
    expect(phone.log.slice(1)).toEqual([
      'onOffTimerCanceled C',
      'resetOnOffCancelUI 0',
      'onOffTimerUpdateCompleted',
    ]);
  });
});

const record: DisplayRecord = {
  device_name: 'Lobby',
  device_ip: '10.0.0.7',
  device_type: '0x05',
  connect_status: 1,
  storage_type: 1,
  total_space: 100,
  available_space: 50,
  firmware_version: '1008.2',
  mac_address: 'aa:bb',
  tls_required: 0,
};

describe('a display that is added by its address', () => {
  test.each([
    ['fits', {}, STATE_SUPPORTED],
    ['is of an older generation', { device_type: '0x01' }, STATE_UNSUPPORTED],
    ['needs new software', { firmware_version: '' }, STATE_UPDATE_REQ],
    ['is locked', { connect_status: 2, tls_required: 1 }, STATE_FAIL_CONNECTION],
  ])('one that %s', async (_case, facts, state) => {
    phone.facts = async () => ({ ...record, ...facts });
    await mProtocolManager.performHandshaking('10.0.0.7');
    expect(phone.log[0]).toBe('hideLoader');
    expect(phone.log[1]).toMatch(
      new RegExp(`^addManuallyDevice ${state} ${state} .* 10.0.0.7 Lobby 1 100 50`),
    );
  });

  test('nobody is there, or the Wi-Fi is off', async () => {
    phone.facts = async () => Promise.reject(new Error('8003'));
    await mProtocolManager.performHandshaking('10.0.0.7');
    phone.network = CONNECTION_NONE;
    await mProtocolManager.performHandshaking('10.0.0.7');
    expect(phone.log).toEqual([
      'hideLoader',
      'addManuallyDevice 5 5 0 10.0.0.7 10.0.0.7     4  0 ',
      'failedToUpdateManualIp',
    ]);
  });

  test('wants its PIN: asked for once, then the check goes on', async () => {
    phone.facts = async () => ({ ...record, tls_required: 1 });
    phone.checkPin = async () => ({ ...record, device_name: 'Lob>>>>by', tls_required: 1 });
    let result = '';
    listen({ updateVerifyPINResult: (text) => (result = text) });
    await mProtocolManager.performHandshaking('10.0.0.7');
    expect(phone.log.join()).toMatch(
      /^hideLoader,askToEnterCorrectPIN 10.0.0.7 true Enter the PIN number for 10/,
    );
    await mProtocolManager.verifyPINInfo('10.0.0.7', 3, '4821', 'row', 'true');
    expect(result.split('>>>>')[6]).toBe('aa:bb');
    await mProtocolManager.requestEncryption('row', 'true', 'aa:bb', '4821');
    expect(phone.log.at(-1)).toBe('updateEncryptedInfo row true kept 4');
    updateManuallyAddedIP(result, '10.0.0.7');
    expect(phone.log.at(-1)).toBe('addManuallyDevice 2 2 1 10.0.0.7 Lob by 1 100 50 1008.2 4 aa:bb 1 kept 4');
    phone.log = [];
    await mProtocolManager.performHandshaking('10.0.0.7');
    expect(phone.log[1]).toMatch(/^addManuallyDevice 2 2/);
  });

  test('a PIN that can’t be kept is told', async () => {
    phone.isFull = true;
    await mProtocolManager.requestEncryption('row', 'false', 'aa:bb', '4821');
    expect(phone.log).toEqual(['told The disk is full.', 'updateEncryptedInfo row false ']);
  });

  test.each([
    [WRONG_PIN_CODE, ['hideLoader', 'wrongPinGuiUpdate  3 row 1111 false']],
    [DEVICE_BLOCKED, ['hideLoader', 'updatecheckBoxBlock row']],
    ['8003', ['told 8003', 'failedToUpdateManualIp']],
  ])('a PIN that fails with %s', async (code, expected) => {
    phone.checkPin = async () => Promise.reject(new Error(code));
    await mProtocolManager.verifyPINInfo('10.0.0.7', 3, '1111', 'row', 'false');
    expect(phone.log).toEqual(expected);
  });
});
