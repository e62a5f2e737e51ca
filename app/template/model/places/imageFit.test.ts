import { describe, expect, test } from 'vitest';
import { QKN_MODEL, STRETCH_MODEL } from '../../../../base/model/playerTypes';
import { IMAGE, INPUT_SOURCE, VIDEO, W_6tn9n_H, W_EQ_H, W_GT_H, W_LT_H } from '../constants';
import { elementInfo, frameInfo } from '../records';
import {
  fittedInto,
  getImageSequence,
  getImgElmCropCoord,
  setElmOffsetFrmCropCoord,
  setImageElmAspectFillByDefault,
} from './imageFit';

const frame = frameInfo(0, 0, 400, 200);

function picture(w: number, h: number, rotation = 0) {
  const element = elementInfo(w, h, '', IMAGE);
  element.rotation = rotation;
  setImageElmAspectFillByDefault(frame, element, QKN_MODEL);
  return element;
}

describe('a picture covers its frame', () => {
  test.each([
    [0, { w: 400, h: 300, initXOffset: 0, initYOffset: -50 }, { l: 0, t: 500, r: 4000, b: 2500 }],
    [90, { h: 400, initXOffset: 0, initYOffset: -166 }, { l: 1250, t: 0, r: 2750, b: 3000 }],
  ])('turned by %i°', (rotation, place, visible) => {
    const element = picture(4000, 3000, rotation);
    expect(element).toMatchObject(place);
    const part = getImgElmCropCoord(element, frame);
    for (const edge of ['l', 't', 'r', 'b'] as const) expect(part[edge]).toBeCloseTo(visible[edge]);
  });

  test('and stays over it however it is shifted', () => {
    const element = picture(4000, 3000);
    Object.assign(element, { xOffset: 30, yOffset: -500 });
    setImageElmAspectFillByDefault(frame, element, QKN_MODEL);
    expect(element).toMatchObject({ xOffset: 0, yOffset: -100 });
  });

  test('and keeps its shift when the frame grows', () => {
    const element = picture(4000, 1000);
    element.xOffset -= 30;
    setImageElmAspectFillByDefault(frameInfo(0, 0, 500, 200), element, QKN_MODEL);
    expect(element.xOffset - element.initXOffset).toBe(-30);
  });
});

test.each([0, 90, 180, 270])(
  'the visible part of a picture turned by %i° leads back to its place',
  (rotation) => {
    const element = picture(4000, 3000, rotation);
    element.scale = 2;
    element.xOffset += 20;
    element.yOffset -= 35;
    const part = getImgElmCropCoord(element, frame);
    const opened = elementInfo(4000, 3000, '', IMAGE);
    Object.assign(opened, { scale: 2, rotation });
    setElmOffsetFrmCropCoord(opened, frame, part);
    expect(opened.xOffset).toBeCloseTo(element.xOffset);
    expect(opened.yOffset).toBeCloseTo(element.yOffset);
  },
);

test('content without a size takes one that suits the display', () => {
  const wide = frameInfo(0, 0, 400, 300);
  const sizes = [QKN_MODEL, STRETCH_MODEL].map((modelType) => {
    const element = elementInfo(0, 0, '', INPUT_SOURCE);
    setImageElmAspectFillByDefault(wide, element, modelType);
    return [element.orgW, element.orgH];
  });
  expect(sizes).toEqual([
    [400, 225],
    [400, 450],
  ]);
});

test('a video is shown whole', () => {
  const place = fittedInto({ w: 400, h: 400 }, elementInfo(1920, 1080, '', VIDEO));
  expect(place).toEqual({ x: 0, y: 87, w: 400, h: 225 });
});

const [wide, high] = [
  { width: 400, height: 300 },
  { width: 300, height: 400 },
];
test.each([
  [
    [W_LT_H, W_GT_H],
    [wide, wide, wide],
    [0, 1, 2],
  ],
  [
    [W_GT_H, W_GT_H],
    [wide, wide, wide],
    [0, 1],
  ],
  [
    [W_LT_H, W_6tn9n_H],
    [wide, high],
    [1, 0],
  ],
  [
    [W_EQ_H, W_LT_H, W_GT_H],
    [wide, high, wide],
    [0, 1, 2],
  ],
  [[W_LT_H, W_GT_H], [wide], [undefined, 0]],
])('frames %o take the pictures %o in the order %o', (types, pictures, expected) => {
  const frames = types.map((type) => ({ type }));
  expect(getImageSequence(frames, pictures)).toEqual(expected);
});
