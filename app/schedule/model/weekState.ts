import type { Array_Frame_Schedule } from '../../data/model/records';
import { colorList } from './colors';
import type { ItemColors } from './itemColors';
import { type Edge, halvesOf, type PlacedBar, type Placement, showsOneOf } from './placements';

/** What is being dragged of the selected bar. A shared start or end is that of other bars as well. */
export interface Grip {
  part: 'body' | Edge;
  isShared?: boolean;
}

/** What the week area shows besides the bars of the schedule. Bars are named by their positions. */
export interface WeekState {
  /** the bar that was touched last, while its handles and times are shown */
  selected?: number;
  /** under a finger */
  grip?: Grip;
  /** where bars would be if the finger let go now */
  moved: Map<number, Placement>;
  /** The selected bar can be copied and deleted. */
  hasMenu: boolean;
  /** when the selection of a bar that was moved ends, in ms */
  closesAt?: number;
  /** when the last touch on a bar ended, in ms */
  lastTouch: number;
  /** the bar whose copy waits for its place */
  copied?: number;
  /** the hours that something would get that is held over the week */
  landing?: Placement;
  /** How far up bars lie. Others lie in their order, the first at 2. */
  heights: Map<number, number>;
  colors: ItemColors;
  /** takes the selection off what the back key closes */
  closed?: () => unknown;
}

/**
 * The week area of a schedule that was just opened or begun. New items take their colours from `colorIndex` on: after
 * "Create New" that is the number of saved schedules, after a default week the index behind that of its colour.
 */
export function newWeekState(colorIndex = 0): WeekState {
  return {
    moved: new Map(),
    hasMenu: false,
    lastTouch: Number.NEGATIVE_INFINITY,
    heights: new Map(),
    colors: { index: colorIndex < colorList.length ? colorIndex : 0, used: [], freed: [] },
  };
}

/** below the handles that move several bars */
const aboveAll = 9998;

/** How far up a bar lies while none is selected: that one plays which lies above. */
export function restingHeightOf({ heights }: WeekState, position: number): number {
  return heights.get(position) ?? position + 2;
}

/** How far up a bar is seen: as long as one is selected, it lies above all others. */
export function heightOf(week: WeekState, bars: Array_Frame_Schedule[], bar: PlacedBar): number {
  return showsOneOf(halvesOf(bars, week.selected), bar) ? aboveAll : restingHeightOf(week, bar.position);
}

/** Lets a bar and its other half lie above all others. */
export function raise(week: WeekState, bars: Array_Frame_Schedule[], position: number): void {
  const halves = halvesOf(bars, position);
  const heights = bars.map((_, other) => (halves.includes(other) ? 0 : restingHeightOf(week, other)));
  for (const half of halves) week.heights.set(half, Math.max(1, ...heights) + 1);
}
