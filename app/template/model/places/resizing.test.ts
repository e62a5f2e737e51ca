import { describe, expect, test } from 'vitest';
import {
  getClkwisTranforRotatedPointsArrOfElmnt,
  isElmInsideMainFrame,
} from '../../../../base/model/geometry';
import { BLANK_LAYOUT, FIXED_LAYOUT, IMAGE, LEFT_SIDE, RIGHT_SIDE, STICKER } from '../constants';
import { testDesign, withElement, withFrame } from '../testDesigns';
import { beginEdgeDrag, dragEdgeTo, endEdgeDrag } from './edgeDrag';
import { addEdgesToGrid } from './gridLines';
import { aspectFillAllElementOfFrame } from './imageFit';
import { beginMove, moveTo } from './moving';
import { beginResize, endResize, type Handle, resized, resizeTo } from './resizing';
import { turnTo } from './turning';

const canvas = { w: 1000, h: 562 };
const box = { x: 400, y: 200, w: 200, h: 100, rotation: 0 };

test.each<[Handle, number[] | undefined, string]>([
  [4, [400, 200, 240, 120], 'a corner keeps the form'],
  [0, [440, 220, 160, 80], 'the opposite corner stays'],
  [3, [400, 200, 250, 100], 'an edge changes one side'],
  [1, [400, 200, 200, 100], 'and only along its way'],
])('handle %i dragged by (50, 0): %o, %s', (handle, expected) => {
  const corners = { 0: [400, 200], 1: [500, 200], 3: [600, 250], 4: [600, 300] } as Record<number, number[]>;
  const [x = 0, y = 0] = corners[handle] ?? [];
  const { x: left, y: top, w, h } = resized(box, handle, { x: x + 50, y }, canvas) ?? {};
  expect([left, top, w, h]).toEqual(expected);
});

test('what would be too small, turned inside out, or leave the canvas is refused whole', () => {
  expect(resized(box, 3, { x: 404, y: 250 }, canvas)).toBeUndefined();
  expect(resized(box, 3, { x: 300, y: 250 }, canvas)).toBeUndefined();
  expect(resized(box, 4, { x: 300, y: 100 }, canvas)).toBeUndefined();
  expect(resized(box, 3, { x: 1001, y: 250 }, canvas)).toBeUndefined();
});

describe('a turned element', () => {
  test.each<Handle>([0, 1, 2, 3, 4, 5, 6, 7])(
    'keeps what lies opposite of handle %i in its place',
    (handle) => {
      const turned = { ...box, rotation: 30 };
      const opposite = (handle + 4) % 8;
      const corner = (rect: typeof box) => {
        const corners = getClkwisTranforRotatedPointsArrOfElmnt(rect);
        const [one, other] = [corners[opposite >> 1], corners[((opposite + 1) >> 1) % 4]];
        return [((one?.x ?? 0) + (other?.x ?? 0)) / 2, ((one?.y ?? 0) + (other?.y ?? 0)) / 2];
      };
      const [x = 0, y = 0] = corner(turned);
      const to = { x: 2 * 500 - x + 20, y: 2 * 250 - y + 10 };
      const result = resized(turned, handle, to, canvas);
      expect(result).toBeDefined();
      const [left = 0, top = 0] = corner(result ?? turned);
      expect(left).toBeCloseTo(x);
      expect(top).toBeCloseTo(y);
    },
  );

  test('resized in the corner of the canvas stays on it, and can be moved along the edge', () => {
    for (let rotation = 1; rotation < 360; rotation += 7) {
      const design = testDesign(4, BLANK_LAYOUT);
      const element = withElement(design, STICKER, [0, 0, 120, 70], rotation);
      const move = beginMove(design, element, { x: 0, y: 0 });
      moveTo(move, { x: -300, y: -300 }, design.mainFrame);
      const resize = beginResize(design, element, 4, { x: 0, y: 0 });
      for (let step = 0; step < 40; step++) resizeTo(resize, { x: step * 3, y: step }, design.mainFrame);
      endResize(resize, design.mainFrame);
      expect(isElmInsideMainFrame(element, design.mainFrame), `${rotation} degrees`).toBe(true);
      const { x } = element;
      moveTo(beginMove(design, element, { x: 0, y: 0 }), { x: 77, y: 0 }, design.mainFrame);
      expect(element.x).toBeGreaterThan(x + 70);
    }
  });
});

test.each([
  ['right', { x: 600, y: 250 }, 90],
  ['below', { x: 500, y: 400 }, 180],
  ['above', { x: 500, y: 0 }, 0],
  ['just left of above', { x: 499, y: 0 }, 359],
])('turned to a finger %s of it', (_side, finger, expected) => {
  const turned = { ...box };
  turnTo(turned, finger);
  expect(turned.rotation).toBe(expected);
});

describe('the edge between two frames', () => {
  const make = () => {
    const design = testDesign(2, FIXED_LAYOUT);
    const frames = [
      withFrame(design, [IMAGE], [0, 0, 500, 562]),
      withFrame(design, [IMAGE], [500, 0, 500, 562]),
    ] as const;
    for (const frame of frames) {
      addEdgesToGrid(design, frame);
      aspectFillAllElementOfFrame(frame, design.modelType);
    }
    return { design, frames };
  };

  test('moves with both, stops where it may not go on, and comes back exactly', () => {
    const { design, frames } = make();
    const before = JSON.stringify(design);
    const drag = beginEdgeDrag(design, frames[0], RIGHT_SIDE, { x: 497, y: 300 });
    if (!drag) throw new Error('The edge can’t be moved.');
    for (const x of [600, 900, 1200]) dragEdgeTo(design, drag, { x, y: 0 });
    expect(frames.map(({ x, w }) => [x, w])).toEqual([
      [0, 903],
      [903, 97],
    ]);
    dragEdgeTo(design, drag, { x: 497, y: 300 });
    expect(JSON.stringify(design)).toBe(before);
  });

  test('snaps when it is let go, and none lies at the canvas’ edge', () => {
    const { design, frames } = make();
    expect(beginEdgeDrag(design, frames[0], LEFT_SIDE, { x: 0, y: 0 })).toBeUndefined();
    withElement(design, STICKER, [700, 100, 100, 50]);
    const drag = beginEdgeDrag(design, frames[1], LEFT_SIDE, { x: 500, y: 0 });
    if (!drag) throw new Error('The edge can’t be moved.');
    dragEdgeTo(design, drag, { x: 702, y: 0 });
    endEdgeDrag(design, drag);
    expect(frames[1].x).toBe(700);
  });
});
