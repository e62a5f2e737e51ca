import type { Point, TurnedRect } from '../../common/model/geometry';

/**
 * The style of a box at its place on the canvas, for `styleMap`: what stays the same costs the browser nothing. While it
 * moves it keeps the place where it began and is shifted from there: nothing has to be laid out.
 */
export function boxStyle({ x, y, w, h, rotation }: Readonly<TurnedRect>, from: Point = { x, y }) {
  const shift = x === from.x && y === from.y ? '' : `translate(${x - from.x}px, ${y - from.y}px)`;
  const turn = rotation === 0 ? '' : `rotate(${rotation}deg)`;
  return {
    left: `${from.x}px`,
    top: `${from.y}px`,
    width: `${w}px`,
    height: `${h}px`,
    transform: `${shift} ${turn}`.trim() || 'none',
  };
}
