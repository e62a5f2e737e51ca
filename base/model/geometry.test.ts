import { describe, expect, test } from 'vitest';
import {
  createBoundingRectangle,
  isElmInsideMainFrame,
  isRectIntersectExceptBoundary,
  pointInsideRectWithOutScale,
} from './geometry';

test.each([
  [0, { x: 5, y: 5 }, true],
  [0, { x: 10, y: 10 }, true],
  [0, { x: -5, y: 5 }, false],
  [45, { x: 5, y: -1 }, true],
  [45, { x: 0, y: 0 }, false],
])('a square turned by %i° around %o: %s', (rotation, point, inside) => {
  expect(pointInsideRectWithOutScale({ x: 0, y: 0, w: 10, h: 10, rotation }, point)).toBe(inside);
});

test('the box around a rectangle on its side', () => {
  const { x, y, w, h, rotation } = createBoundingRectangle({ x: 0, y: 0, w: 100, h: 50, rotation: 90 });
  expect([x, y, w, h].map((value) => Math.round(value * 1000) / 1000)).toEqual([25, -25, 50, 100]);
  expect(rotation).toBe(0);
});

describe('rectangles meet', () => {
  const rect = { x: 0, y: 0, w: 100, h: 100 };
  test.each([
    ['side by side', { x: 100, y: 0, w: 50, h: 50 }, false],
    ['one pixel over', { x: 99, y: 0, w: 50, h: 50 }, true],
    ['a line inside', { x: 50, y: 50, w: 0, h: 20 }, true],
  ])('%s: %o', (_case, other, meets) => {
    expect(isRectIntersectExceptBoundary(rect, other)).toBe(meets);
    expect(isRectIntersectExceptBoundary(other, rect)).toBe(meets);
  });
});

test.each([
  ['on its edge, turned to the side', { x: 25, y: -25, w: 50, h: 100, rotation: 90 }, true],
  ['turned out of it', { x: 0, y: 0, w: 100, h: 100, rotation: 45 }, false],
  ['half a pixel over the edge', { x: 860.5, y: 0, w: 100, h: 100, rotation: 0 }, false],
])('an element on the canvas: %s', (_case, rect, inside) => {
  expect(isElmInsideMainFrame(rect, { w: 960, h: 540 })).toBe(inside);
});
