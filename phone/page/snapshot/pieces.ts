/** What a page consists of once it is read: plain values, in the order in which they are painted. */

/** A rectangle with round corners, in the pixels of what it belongs to. */
export interface Rounded {
  x: number;
  y: number;
  width: number;
  height: number;
  /** top left, top right, bottom right, bottom left */
  radii: { x: number; y: number }[];
}

interface Placed {
  /** leads from its own pixels to those of the page */
  matrix: DOMMatrix;
}

/** Nothing of a piece is seen outside of its clips. */
export type Clip = Placed & Rounded;

export interface Shadow {
  color: string;
  x: number;
  y: number;
  blur: number;
  spread: number;
  isInner: boolean;
}

export interface Border {
  width: number;
  color: string;
  style: string;
}

export interface Box extends Placed {
  kind: 'box';
  clips: Clip[];
  outline: Rounded;
  /** what its borders leave */
  inner: Rounded;
  color: string;
  /** top, right, bottom, left */
  borders: Border[];
  shadows: Shadow[];
}

export type PictureSource = HTMLImageElement | HTMLCanvasElement | HTMLVideoElement;

export interface Picture extends Placed {
  kind: 'picture';
  clips: Clip[];
  source: PictureSource;
  /** the room for it */
  frame: Rounded;
  fit: string;
}

export interface Letters {
  size: number;
  /** how bold and slanted, as CSS writes it */
  look: string;
  family: string;
  color: string;
  /** between letters, and between words */
  spacing: number;
  wordSpacing: number;
  stroke: number;
  strokeColor: string;
}

/** `matrix` is that of the nearest turned box: letters stand on whole pixels there. */
export interface Line extends Placed {
  kind: 'line';
  clips: Clip[];
  text: string;
  /** its beginning, of which `x` and `y` are the middle on the page; mostly all of it */
  measured: string;
  x: number;
  y: number;
  letters: Letters;
  /** the colour of the line below it */
  underline: string;
  /** where it would be wider, it ends in "…" */
  room: number;
}

export type Piece = Box | Picture | Line;

/** What is painted together, above or below the rest. */
export interface Layer {
  zIndex: number;
  opacity: number;
  /** the box that all the others lie on */
  ground: Piece[];
  below: Layer[];
  own: Piece[];
  level: Layer[];
  above: Layer[];
}

export function newLayer(zIndex = 0, opacity = 1): Layer {
  return { zIndex, opacity, ground: [], below: [], own: [], level: [], above: [] };
}
