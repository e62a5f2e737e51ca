import { expect, test } from 'vitest';
import { newPlanes } from './yuv';

test.each([
  ['RGBA', false, 0xff0000ff, 0xffff0000],
  ['BGRA', true, 0xffff0000, 0xff0000ff],
])('%s pixels are converted to BT.709 in limited range', async (_, isBlueFirst, red, blue) => {
  const [white, black] = [0xffffffff, 0xff000000];
  const { pixels, planes, convert } = await newPlanes(8, 2);
  const row = [red, red, blue, blue, white, black, black, black];
  pixels.set(new Uint8Array(Uint32Array.of(...row, ...row).buffer));
  convert(isBlueFirst);
  const brightness = [63, 63, 32, 32, 235, 16, 16, 16];
  expect([...planes]).toEqual([...brightness, ...brightness, 102, 240, 128, 128, 240, 118, 128, 128]);
});
