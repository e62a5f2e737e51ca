import { afterEach, expect, test, vi } from 'vitest';
import { eventually, touch } from '../../../app/common/touch/testFingers';
import type { GalleryItem } from '../../contract/gallery';
import { pressBackKey } from '../backKey';
import { exec } from '../exec';
import { phoneLayer } from '../layer';
import { addFiles, openGallery, part, parts, photo } from './testGallery';

afterEach(() => {
  exec(undefined, undefined, 'UiHandler', 'hideGallery', []);
  vi.restoreAllMocks();
});

const ask = (service: string, action: string, args: unknown) =>
  new Promise((resolve, reject) => exec(resolve, reject, service, action, args));
const places = () => parts('.medium > b').map((mark) => mark.textContent);

test('three photos of the device are chosen, and ticked when the gallery opens again', async () => {
  await ask('UiHandler', 'selectCategory', ['P']);
  const heard = await openGallery(1);
  await addFiles(
    await photo('image.jpg', 80, 60),
    await photo('image.jpg', 80, 60, 6),
    await photo('c.jpg', 9, 9),
  );
  expect(places().slice(0, 3)).toEqual(['1', '2', '3']);
  parts('.medium')[1]?.click();
  await eventually(() => expect(places().slice(0, 3)).toEqual(['', '1', '2']));
  parts('.medium')[1]?.click();
  part('.barButton').click();
  expect(heard).toHaveLength(2);
  const chosen = heard[1] as GalleryItem[];
  expect(chosen.map(({ width, height }) => `${width}x${height}`)).toEqual(['60x80', '9x9', '80x60']);
  expect(new Set(chosen.map(({ actualPath }) => actualPath)).size).toBe(3);

  await openGallery(1, { selected: chosen });
  expect(places().slice(0, 3)).toEqual(['3', '1', '2']);
  const copies = (await ask('UiHandler', 'createCopyThumbnail', chosen)) as GalleryItem[];
  expect(copies.map(({ actualPath }) => actualPath)).toEqual(chosen.map(({ actualPath }) => actualPath));
  expect(copies.map((copy) => [copy.imgPathWidth, copy.imgPathHeight])).toEqual([
    [60, 80],
    [9, 9],
    [80, 60],
  ]);
});

test('an item is dragged over two frames, one of them turned, and dropped', async () => {
  const heard = await openGallery('2');
  await addFiles(await photo('d.jpg', 80, 60));
  const over: unknown[] = [];
  const frames = [
    { id: 'turned', data: { x1: 20, y1: 100, x2: 180, y2: 140 }, angle: 90 },
    { id: 'plain', data: { x1: 200, y1: 60, x2: 340, y2: 180 } },
  ];
  exec(
    (id) => over.push(id),
    () => over.push('cleared'),
    'TemplateFramePlugin',
    'showHighlitedFrame',
    [{ frames }],
  );
  const { x, y } = part('[data-id]').getBoundingClientRect();
  await touch('Start', [x + 20, y + 20]);
  await eventually(() => expect(phoneLayer().querySelector('.atFinger')).not.toBeNull());
  // Beside the turned frame, though within its corners before the turn.
  for (const at of [
    [30, 120],
    [100, 190],
    [190, 190],
    [270, 120],
  ] as [number, number][])
    await touch('Move', at);
  await touch('End');
  await eventually(() => expect(heard).toHaveLength(2));
  expect(over).toEqual(['turned', '-1', 'plain', 'cleared']);
  expect(heard[1]).toMatchObject({ xCordinate: 270, yCordinate: 120, imgPathWidth: 80, imgPathHeight: 60 });
});

test('the back key closes the gallery, and the app hears of it', async () => {
  const heard = await openGallery('2');
  pressBackKey();
  expect(heard).toEqual(['addGallerySuccess', 'CLOSE']);
});
