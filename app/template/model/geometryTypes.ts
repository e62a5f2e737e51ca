export interface Point {
  x: number;
  y: number;
}

/** `x` and `y` are the upper left corner. */
export interface Rect extends Point {
  w: number;
  h: number;
}

/** Turned about its centre by so many degrees, clockwise. */
export interface TurnedRect extends Rect {
  rotation: number;
}
