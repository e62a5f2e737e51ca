/**
 * All that moves is a box that turns into another one: place and size in a frame of 1920 x 1080, then how round its
 * corners are, or how far its sides lean.
 */
export type Box = readonly [
  x: number,
  y: number,
  width: number,
  height: number,
  round?: number,
  slant?: number,
];
type Range = readonly [from: number, to: number];

/** A drawing that lies over a photo; it slides in from outside or fades in. */
export interface Part {
  /** SVG, without its frame */
  art: string;
  from?: Range;
}

export interface Letters {
  font: string;
  colour: string;
  align: readonly ['left' | 'center' | 'right', 'top' | 'middle' | 'bottom'];
}

export interface Caption extends Letters {
  box: readonly [x: number, y: number, width: number, height: number];
  size: number;
  /** The shop's name, or an invitation to type: that one is left out of the clip as long as nobody does. */
  text: 'shop' | '';
}

/** How a scene looks. */
export interface SceneLook {
  /** as in `slotType` */
  type: number;
  /** its sign in the list of scenes */
  icon?: string;
  ground?: string;
  /** what the ground leaves free */
  window?: Box;
  /** shows an upright photo or video whole, over a veil */
  pane?: Box;
  /** run ahead of it, in place of those of the theme's change */
  colours?: readonly string[];
  parts?: readonly Part[];
  captions?: readonly Caption[];
}

/** How a scene appears: its box grows from a place, each colour a little earlier. Without a place it fades in. */
export interface Change {
  seconds: number;
  /** how much earlier, as a share of the time */
  lag?: number;
  push?: number;
  from?: readonly Box[];
  colours?: readonly string[];
}

export type Sound = 'pad' | 'keys' | 'wood' | 'stab' | 'bass' | 'kick' | 'clap' | 'hat';

export interface Music {
  /** semitones above the middle C; bars take turns */
  chords: readonly (readonly number[])[];
  voices: readonly {
    sound: Sound;
    /** beats of a bar of four */
    at: readonly number[];
    /** which tones of the chord sound on each of them */
    tones?: readonly (readonly number[])[];
  }[];
}

export interface Theme {
  number: number;
  /** fewest and most */
  photos: Range;
  videoSeconds: number;
  /** least and most seconds of a bar of its music */
  bar: Range;
  /** a box of its kind that covers the frame */
  whole: Box;
  rim: { width: number; colour: string };
  veil: number;
  /** how photos move as long as they are seen */
  move: { zoom: Range; drift: Range };
  /** seconds in which a card covers the photo before it */
  card: number;
  /** when parts, captions and stickers come, and for how long */
  enter: { seconds: number; parts: number; layers: number; from: Range };
  /** for scenes that begin with the theme's change, and for others */
  change: Change & { from: readonly Box[] };
  plain: Change;
  opening: SceneLook;
  /** These take turns. */
  middle: readonly SceneLook[];
  /** for photos and videos */
  upright: readonly SceneLook[];
  /** for the others */
  videos: readonly SceneLook[];
  closing: SceneLook & { bars: number; ground: string; window: Box };
  music: Music;
  /** lines in a square of 24 */
  icons: Readonly<Record<string, string>>;
}
