import { execFileSync } from 'node:child_process';
import { once } from 'node:events';
import { mkdir, readFile, rm, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { describe, expect, test, vi } from 'vitest';
import {
  DEVICE_ALREADY_CONNECTED,
  DEVICE_BLOCKED,
  DEVICE_CONNECTION_FAIL,
  HANDSHAKE_FAIL,
  INCONSISTENT_UPLOAD_INFO,
  INTERNAL_MEMORY_FULL,
  NO_CONTENT_FOUND,
  WRONG_PIN_CODE,
} from '../../../app/common/model/codes';
import { call, freshFolder, startHost, type TestHost } from '../testHost';
import { displayProgram, playedBy, runTask, targetOf, testDisplay } from './testDisplays';

/** Puts files into the phone's private folder. */
async function withFiles(host: TestHost, files: Record<string, string>): Promise<void> {
  for (const [path, content] of Object.entries(files)) {
    const place = join(host.dataFolder, 'files', path);
    await mkdir(dirname(place), { recursive: true });
    await writeFile(place, content);
  }
}

const schedule = 'Schedules|7|/storage/week/localsch.sch';
const lists = {
  uploadFiles_Mk5: [schedule, 'Contents|a|/storage/menu/Menu_Mk5.LFD'],
  uploadFiles_Mk3: [schedule, 'Contents|a|/storage/menu/Menu_Mk3.LFD', 'Contents|a|/storage/menu/'],
  uploadFiles_Mk1: [
    schedule,
    'Contents|a|/storage/menu/photo.jpg',
    'Contents|a|/storage/other/photo.jpg|photo_17.jpg',
    'Contents|b|/storage/other/photo.jpg',
  ],
};
const files = {
  'week/localsch.sch': '<schedule/>',
  'menu/Menu_Mk5.LFD': 'for Mk5',
  'menu/Menu_Mk3.LFD': 'for Mk3',
  'menu/photo.jpg': 'cake',
  'other/photo.jpg': 'bread',
};

async function hostWithFiles(): Promise<TestHost> {
  const host = await startHost();
  await withFiles(host, files);
  return host;
}

describe('finding', () => {
  test('one answer with all displays, each with its facts', async () => {
    const host = await startHost();
    const names = ['Bar', 'Lobby', 'Window'].map((name) => `${name} ${process.pid}`);
    const [bar] = await Promise.all([
      testDisplay('--name', names[0] ?? '', '--model', '0X06', '--pin', '4821', '--locked'),
      testDisplay('--name', names[1] ?? '', '--storage', 'none'),
      testDisplay('--name', names[2] ?? '', '--storage', 'usb', '--size', '1000', '--firmware', ''),
    ]);
    const { answer = [] } = await runTask(host, 'findDisplays', []);
    const [first, lobby, window] = answer.filter(({ device_name }) => names.includes(device_name));
    expect(first).toEqual({
      device_name: names[0],
      device_ip: bar.address,
      device_type: '0x06',
      connect_status: 2,
      storage_type: 1,
      total_space: expect.any(Number),
      available_space: expect.any(Number),
      firmware_version: '1008.2',
      mac_address: bar.display.macAddress,
      tls_required: 1,
    });
    expect(lobby).toMatchObject({ storage_type: 2, total_space: -1, available_space: -1, tls_required: 0 });
    expect(window).toMatchObject({ storage_type: 2, total_space: 1000, firmware_version: '' });
  });

  test('an address that the user typed leads to its display, and to no other place', async () => {
    const { address, display } = await testDisplay('--pin', '1234');
    const host = await startHost({ displayAddresses: new Map([['192.168.1.20', address]]) });
    const { answer } = await runTask(host, 'askDisplay', ['192.168.1.20']);
    expect(answer).toMatchObject({ device_ip: '192.168.1.20', mac_address: display.macAddress });
    for (const nobody of ['192.168.1.21', '127.9.9.9']) {
      expect(await runTask(host, 'askDisplay', [nobody])).toMatchObject({ failure: DEVICE_CONNECTION_FAIL });
    }
  });
});

describe('sending', () => {
  test('each display gets the files of its generation, whole, and nothing of the last set stays', async () => {
    const host = await hostWithFiles();
    const displays = await Promise.all(
      ['0X01', '0X05', '0X07'].map((model) => testDisplay('--model', model)),
    );
    for (const display of displays) {
      const { answer, reports } = await runTask(host, 'sendFiles', [targetOf(display), lists]);
      expect([answer, reports.at(-1)]).toEqual([null, { progress: 100 }]);
    }
    const played = await Promise.all(displays.map(({ folder }) => playedBy(folder)));
    const week = { 'Schedules/7/localsch.sch': '<schedule/>' };
    expect(played).toEqual([
      {
        ...week,
        'Contents/a/photo.jpg': 'cake',
        'Contents/a/photo_17.jpg': 'bread',
        'Contents/b/photo.jpg': 'bread',
      },
      { ...week, 'Contents/a/Menu_Mk3.LFD': 'for Mk3' },
      { ...week, 'Contents/a/Menu_Mk5.LFD': 'for Mk5' },
    ]);

    const [oldest] = displays;
    if (!oldest) return;
    await runTask(host, 'sendFiles', [targetOf(oldest), { uploadFiles: [schedule] }]);
    expect(await playedBy(oldest.folder)).toEqual(week);
  });

  test.each([
    [
      'a file is missing',
      { uploadFiles: [schedule, 'Contents|a|/storage/gone.jpg'] },
      INCONSISTENT_UPLOAD_INFO,
    ],
    [
      'a path leads out',
      { uploadFiles: ['Contents|a|/storage/../../secrets/pins.key'] },
      INCONSISTENT_UPLOAD_INFO,
    ],
    [
      'there is nothing for its generation',
      { uploadFiles_Mk5: [schedule], uploadFiles_Mk1: [] },
      NO_CONTENT_FOUND,
    ],
  ])('nothing is sent when %s', async (_case, wrong, failure) => {
    const host = await hostWithFiles();
    const display = await testDisplay('--model', '0X01');
    expect(await runTask(host, 'sendFiles', [targetOf(display), wrong])).toMatchObject({ failure });
    expect(display.display.transfer).toBeUndefined();
    expect(await playedBy(display.folder)).toEqual({});
  });

  test('a display goes on with what it had when a transfer fails', async () => {
    const host = await hostWithFiles();
    const display = await testDisplay('--break-after', '200000', '--size', '500000');
    const before = { uploadFiles: [schedule] };
    await runTask(host, 'sendFiles', [targetOf(display), before]);
    await withFiles(host, { large: 'x'.repeat(300_000), tooLarge: 'x'.repeat(600_000) });
    const large = { uploadFiles: [schedule, 'Contents|a|/storage/large'] };
    const tooLarge = { uploadFiles: [schedule, 'Contents|a|/storage/tooLarge'] };

    expect(await runTask(host, 'sendFiles', [targetOf(display), large])).toHaveProperty('failure');
    expect(await runTask(host, 'sendFiles', [targetOf(display), tooLarge])).toMatchObject({
      failure: INTERNAL_MEMORY_FULL,
    });
    expect(Object.keys(await playedBy(display.folder))).toEqual(['Schedules/7/localsch.sch']);
    // The next one arrives.
    expect(await runTask(host, 'sendFiles', [targetOf(display), large])).toMatchObject({ answer: null });
    expect(Object.keys(await playedBy(display.folder))).toHaveLength(2);
  });

  test('two phones: one sends, the other hears that it can’t', async () => {
    const [one, other] = [await hostWithFiles(), await hostWithFiles()];
    const display = await testDisplay();
    const list = Array.from({ length: 300 }, (_, index) => `Contents|${index}|/storage/menu/photo.jpg`);
    const first = runTask(one, 'sendFiles', [targetOf(display), { uploadFiles: list }]);
    await vi.waitUntil(() => display.display.transfer);
    const second = await runTask(other, 'sendFiles', [targetOf(display), lists]);
    expect(second).toMatchObject({ failure: DEVICE_ALREADY_CONNECTED });
    expect(await first).toMatchObject({ answer: null });
    expect(Object.keys(await playedBy(display.folder))).toHaveLength(300);
  });

  test('a page that goes away ends its transfer', async () => {
    const host = await hostWithFiles();
    const display = await testDisplay();
    await withFiles(host, { film: 'x'.repeat(50_000_000) });
    const page = new AbortController();
    const list = { uploadFiles: ['Contents|a|/storage/film'] };
    const run = runTask(host, 'sendFiles', [targetOf(display), list], page.signal).catch(() => 'gone');
    await vi.waitUntil(() => display.display.transfer);
    page.abort();
    expect(await run).toBe('gone');
    await vi.waitUntil(() => !display.display.transfer);
    expect(await playedBy(display.folder)).toEqual({});
  });

  test('a display that is killed in the middle plays its old set after a new start', async () => {
    const host = await hostWithFiles();
    const folder = await freshFolder();
    const program = await displayProgram(folder, '--name', 'Killed');
    const address = await readFile(join(folder, 'address.txt'), 'utf8');
    const target = { address, macAddress: '', keptPin: '' };
    await runTask(host, 'sendFiles', [target, { uploadFiles: [schedule] }]);

    await withFiles(host, { film: 'x'.repeat(80_000_000) });
    const run = runTask(host, 'sendFiles', [target, { uploadFiles: ['Contents|a|/storage/film'] }]);
    await wait(60);
    program.kill('SIGKILL');
    await once(program, 'exit');
    expect(await run).toHaveProperty('failure');
    const { address: again } = await testDisplay('--folder', folder);
    expect(again).toBe(address);
    expect(Object.keys(await playedBy(folder))).toEqual(['Schedules/7/localsch.sch']);
  });

  test('a timer command arrives as it is', async () => {
    const host = await startHost();
    const display = await testDisplay();
    const command = 'SysTime;2026:03:05;2:07;pm>>>>OnTimer1;On;2:3:4:5:6;08:30;am;0x62;60';
    expect(await runTask(host, 'sendTimer', [targetOf(display), command])).toMatchObject({ answer: null });
    expect(await readFile(join(display.folder, 'timer.txt'), 'utf8')).toBe(command);
  });
});

describe('a display with a PIN', () => {
  const pin = '4821';

  test('takes files only with it, also after the host was started anew, and nowhere does it lie readable', async () => {
    const host = await hostWithFiles();
    const display = await testDisplay('--pin', pin);
    const { macAddress } = display.display;
    expect(await runTask(host, 'sendFiles', [targetOf(display), lists])).toHaveProperty('failure');
    expect(await runTask(host, 'checkPin', [display.address, '1111'])).toMatchObject({
      failure: WRONG_PIN_CODE,
    });
    const { answer } = await runTask(host, 'checkPin', [display.address, pin]);
    expect(answer?.mac_address).toBe(macAddress);
    const keptPin = await call(host, 'keepPin', macAddress, pin);
    await host.host.close();

    const next = await startHost({ dataFolder: host.dataFolder });
    expect(await runTask(next, 'sendFiles', [targetOf(display, keptPin), lists])).toMatchObject({
      answer: null,
    });
    const grep = () => execFileSync('grep', ['-rl', pin, host.dataFolder], { encoding: 'utf8' });
    expect(grep).toThrow();
    expect(host.log.join()).not.toContain(pin);
  });

  test('locks itself after five wrong ones', async () => {
    const host = await startHost();
    const display = await testDisplay('--pin', pin);
    const failures: unknown[] = [];
    for (const attempt of ['1111', '1112', '1113', '1114', '1115', pin])
      failures.push((await runTask(host, 'checkPin', [display.address, attempt])).failure);
    expect(failures).toEqual([...Array(4).fill(WRONG_PIN_CODE), DEVICE_BLOCKED, DEVICE_BLOCKED]);
    expect((await runTask(host, 'askDisplay', [display.address])).answer?.connect_status).toBe(2);
  });

  test('gets nothing when it shows another certificate than the known one', async () => {
    const host = await hostWithFiles();
    const display = await testDisplay('--pin', pin);
    const { macAddress } = display.display;
    await runTask(host, 'checkPin', [display.address, pin]);
    const keptPin = await call(host, 'keepPin', macAddress, pin);
    await display.stop();

    await rm(join(display.folder, 'certificate.pem'));
    const heard: string[] = [];
    const other = await testDisplay('--folder', display.folder, '--pin', pin);
    Object.assign(other.display, { say: (line: string) => heard.push(line) });
    expect(other.display.macAddress).toBe(macAddress);
    const sent = await runTask(host, 'sendFiles', [targetOf(other, keptPin), lists]);
    const typed = await runTask(host, 'checkPin', [other.address, '9999']);
    expect([sent.failure, typed.failure]).toEqual([HANDSHAKE_FAIL, HANDSHAKE_FAIL]);
    expect(heard).toEqual([]);
  });
});
