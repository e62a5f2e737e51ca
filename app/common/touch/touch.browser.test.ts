import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { cdp } from 'vitest/browser';
import { carryItems, onDrag } from './drag';
import { type FingerEventType, onFinger, onTap, sendTap } from './fingers';
import { onPinch } from './pinch';
import { makeScroller } from './scroller';
import { onSlide } from './slider';

type Point = [x: number, y: number];

/** The page lies in a frame, which may be drawn smaller than it is. */
function inWindow([x, y]: Point): { x: number; y: number } {
  const frame = window.frameElement?.getBoundingClientRect();
  const scale = frame ? frame.width / innerWidth : 1;
  return { x: (frame?.left ?? 0) + x * scale, y: (frame?.top ?? 0) + y * scale };
}

const send = (method: string, values: object) =>
  (cdp() as unknown as { send(method: string, values: object): Promise<void> }).send(method, values);
const touch = (type: string, ...points: Point[]) =>
  send('Input.dispatchTouchEvent', {
    type,
    touchPoints: points.map((point, id) => ({ ...inWindow(point), id })),
  });
const mouse = (type: string, point: Point) =>
  send('Input.dispatchMouseEvent', {
    type,
    ...inWindow(point),
    button: 'left',
    buttons: type === 'mouseReleased' ? 0 : 1,
    clickCount: 1,
  });
const pause = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));

async function tapAt(point: Point): Promise<void> {
  await touch('touchStart', point);
  await touch('touchEnd');
}

const stops: (() => void)[] = [];

beforeEach(() => {
  document.body.innerHTML = `
    <style>
      body { margin: 0; height: 640px; overflow: hidden; }
      div { position: absolute; }
      #outer { inset: 0 auto auto 0; width: 200px; height: 200px; }
      #inner { left: 50px; top: 50px; width: 100px; height: 100px; }
      #area { left: 0; top: 300px; width: 200px; height: 100px; }
    </style>
    <div id="outer" class="box"><div id="inner" class="box"></div></div><div id="area"></div>`;
});

afterEach(async () => {
  for (const stop of stops.splice(0)) stop();
  // Two taps of different tests are no double tap.
  await pause(310);
});

const element = (selector: string) => document.querySelector(selector) as HTMLElement;

/** Writes down what the boxes are told. */
function listen(...types: FingerEventType[]): string[] {
  const told: string[] = [];
  for (const type of types) {
    stops.push(onFinger(document, type, '.box', (_event, { id }) => told.push(`${type} ${id}`)));
  }
  return told;
}

describe('a touch', () => {
  test('goes from the touched element up, and its tap comes last', async () => {
    const told = listen('fingerdown', 'fingerup', 'tap', 'doubletap', 'taphold', 'swipe');
    await tapAt([100, 100]);
    expect(told).toEqual(
      ['fingerdown', 'fingerup', 'tap'].flatMap((type) => [`${type} inner`, `${type} outer`]),
    );
    await tapAt([103, 102]);
    expect(told.slice(-2)).toEqual(['doubletap inner', 'doubletap outer']);
  });

  test('stops at who keeps it from going on', async () => {
    const told = listen('tap');
    stops.push(onFinger(document, 'tap', '#inner', (event) => event.stopPropagation()));
    await tapAt([100, 100]);
    expect(told).toEqual(['tap inner']);
  });

  test.each(['fingerdown', 'fingerup'] as const)('is no tap when its %s is swallowed', async (type) => {
    const told = listen('tap');
    const clicked = vi.fn();
    element('#inner').onclick = clicked;
    stops.push(onFinger(document, type, '#outer', (event) => event.preventDefault()));
    await tapAt([100, 100]);
    await pause(50);
    expect(told).toEqual([]);
    expect(clicked).not.toHaveBeenCalled();
  });

  test('that travels is a swipe, one that stays is a hold', async () => {
    element('#outer').style.touchAction = 'none';
    const told = listen('tap', 'taphold', 'swipe');
    await touch('touchStart', [60, 100]);
    await touch('touchMove', [140, 100]);
    await touch('touchEnd');
    await touch('touchStart', [100, 100]);
    await pause(550);
    expect(told).toEqual(['swipe inner', 'swipe outer', 'taphold inner', 'taphold outer']);
    await touch('touchEnd');
  });

  test('that the phone takes away is over', async () => {
    const told = listen('fingerup', 'fingercancel', 'tap');
    await touch('touchStart', [100, 100]);
    await touch('touchCancel');
    expect(told).toEqual(['fingercancel inner', 'fingercancel outer']);
  });
});

test('a control acts once for each tap, click, key and call', async () => {
  element('#area').innerHTML = '<button>Save</button>';
  const button = element('button');
  const acted = vi.fn();
  stops.push(onTap(document, 'button', acted));
  const { left, top } = button.getBoundingClientRect();
  const point: Point = [left + 10, top + 10];
  await tapAt(point);
  await pause(50);
  expect(acted).toHaveBeenCalledTimes(1);
  await mouse('mousePressed', point);
  await mouse('mouseReleased', point);
  expect(acted).toHaveBeenCalledTimes(2);
  button.click();
  expect(acted).toHaveBeenCalledTimes(3);
  sendTap(button);
  expect(acted).toHaveBeenCalledTimes(4);
});

test('what a tap opens under the finger gets no click of it', async () => {
  element('#area').innerHTML =
    '<button>Open</button><button hidden style="position: fixed; inset: 0">OK</button>';
  const [opener, opened] = document.querySelectorAll('button') as unknown as [HTMLElement, HTMLElement];
  const clicked = vi.fn();
  opened.addEventListener('click', clicked);
  stops.push(
    onTap(document, 'button:first-child', () => {
      opened.hidden = false;
    }),
  );
  const { left, top } = opener.getBoundingClientRect();
  await tapAt([left + 10, top + 10]);
  await pause(50);
  expect(opened.hidden).toBe(false);
  expect(clicked).not.toHaveBeenCalled();
  await tapAt([left + 10, top + 10]);
  await pause(50);
  expect(clicked).toHaveBeenCalledOnce();
});

test('a drag follows the finger out of its element, and a trembling finger still taps', async () => {
  const told = listen('tap');
  const places: number[] = [];
  const end = vi.fn();
  stops.push(onDrag(document, '#inner', 'at once', { move: ({ detail }) => places.push(detail.x), end }));
  await touch('touchStart', [100, 100]);
  await touch('touchMove', [180, 300]);
  await touch('touchMove', [300, 500]);
  await touch('touchEnd');
  expect(places).toEqual([180, 300]);
  expect(end).toHaveBeenCalledOnce();
  expect(told).toEqual([]);

  await touch('touchStart', [100, 100]);
  await touch('touchMove', [104, 100]);
  await touch('touchEnd');
  expect(told).toEqual(['tap inner', 'tap outer']);
});

test('a held item is carried to an area', async () => {
  const log: string[] = [];
  const note = (what: string) => (item: HTMLElement) => log.push(`${what} ${item.id}`);
  const area = { element: element('#area'), enter: note('enter'), leave: note('leave'), drop: note('drop') };
  stops.push(carryItems(document, '#inner', { areas: () => [area], miss: note('miss') }));

  await touch('touchStart', [100, 100]);
  await touch('touchMove', [100, 350]);
  await touch('touchEnd');
  expect(log).toEqual([]);

  await touch('touchStart', [100, 100]);
  await pause(550);
  await touch('touchMove', [100, 350]);
  expect(document.body.lastElementChild?.getBoundingClientRect()).toMatchObject({
    x: 50,
    y: 300,
    width: 100,
  });
  await touch('touchMove', [100, 250]);
  await touch('touchMove', [100, 350]);
  await touch('touchEnd');
  expect(log).toEqual(['enter inner', 'leave inner', 'enter inner', 'leave inner', 'drop inner']);
  expect(document.body.lastElementChild?.id).toBe('area');
});

test('two fingers pinch and one pans', async () => {
  const scales: [number, boolean][] = [];
  const pans: string[] = [];
  stops.push(
    onPinch(element('#outer'), {
      pinch: (scale, _centre, isFinal) => scales.push([Math.round(scale * 10) / 10, isFinal]),
      panStart: () => pans.push('start'),
      panMove: ({ x }) => pans.push(`${Math.round(x)}`),
      panEnd: () => pans.push('end'),
    }),
  );
  await touch('touchStart', [90, 100], [110, 100]);
  await touch('touchMove', [80, 100], [120, 100]);
  await touch('touchEnd');
  expect(scales[0]).not.toEqual([1, true]);
  expect(scales.slice(-2)).toEqual([
    [2, false],
    [2, true],
  ]);
  expect(pans).toEqual([]);

  await touch('touchStart', [50, 50]);
  await touch('touchMove', [70, 50]);
  await touch('touchMove', [90, 50]);
  await touch('touchEnd');
  expect(pans).toEqual(['start', '90', 'end']);
});

test('content scrolls under finger, mouse and code, and tells when it stands still', async () => {
  const list = element('#area');
  list.style.overflow = 'auto';
  list.innerHTML = '<p class="box" style="height: 2000px; margin: 0"></p>';
  const told = listen('tap');
  const log: string[] = [];
  const scroller = makeScroller(list, { started: () => log.push('start'), ended: () => log.push('end') });
  stops.push(scroller.stop);

  await scroller.scrollTo({ y: 500 });
  expect([scroller.offset(), log]).toEqual([{ x: 0, y: 500 }, ['start', 'end']]);
  await scroller.scrollTo({ y: 100 }, false);
  expect(scroller.offset().y).toBe(100);

  log.length = 0;
  await mouse('mousePressed', [100, 380]);
  await mouse('mouseMoved', [100, 350]);
  await mouse('mouseMoved', [100, 320]);
  await mouse('mouseReleased', [100, 320]);
  await vi.waitFor(() => expect(log).toEqual(['start', 'end']), 3000);
  expect(scroller.offset().y).toBeGreaterThan(160);

  const before = scroller.offset().y;
  await touch('touchStart', [100, 380]);
  await touch('touchMove', [100, 350]);
  await touch('touchMove', [100, 320]);
  await touch('touchEnd');
  await vi.waitFor(() => expect(scroller.offset().y).toBeGreaterThan(before));
  expect(told).toEqual([]);
});

test('a slider reports start, change and stop by finger, mouse and keyboard', async () => {
  element('#area').innerHTML =
    '<input type="range" min="0" max="100" value="0" style="width: 200px; margin: 0">';
  const input = element('input') as HTMLInputElement;
  const log: string[] = [];
  stops.push(
    onSlide(input, {
      start: () => log.push('start'),
      change: () => log.push('change'),
      stop: (value) => log.push(`stop ${value > 40 && value < 60 ? 'middle' : value}`),
    }),
  );
  const y = input.getBoundingClientRect().top + 8;
  await mouse('mousePressed', [100, y]);
  await mouse('mouseReleased', [100, y]);
  await vi.waitFor(() => expect(log).toEqual(['start', 'change', 'stop middle']));

  log.length = 0;
  input.value = '10';
  input.focus();
  await send('Input.dispatchKeyEvent', { type: 'keyDown', key: 'ArrowRight', windowsVirtualKeyCode: 39 });
  await vi.waitFor(() => expect(log).toEqual(['start', 'change', 'stop 11']));

  log.length = 0;
  await touch('touchStart', [100, y]);
  await touch('touchEnd');
  await vi.waitFor(() => expect(log.at(-1)).toBe('stop middle'));
  expect(log.filter((entry) => entry.startsWith('st'))).toEqual(['start', 'stop middle']);
});
