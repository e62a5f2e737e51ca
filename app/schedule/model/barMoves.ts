import type { WeekDay } from '../../../base/model/businessDays';
import { dayLength, type Edge, type Placement } from './placements';

/*
 * What fingers may do to bars. They move them in steps of ten minutes, no bar gets shorter than that, and with its other
 * half none lasts longer than a day.
 */

const step = 10;
const shortest = 10;
/** a drop's, in minutes */
const newLength = 180;
const latestStart = dayLength - shortest;

const onGrid = (minute: number) => Math.round(minute / step) * step;
/** What isn't on the grid stays where it is until it is moved. */
const shift = (minute: number, by: number) => (by === 0 ? minute : onGrid(minute + by));
const between = (low: number, value: number, high: number) => Math.min(Math.max(low, value), high);

/** How many minutes a finger has moved a bar in a column of some height: whole steps only. */
export function minutesOf(travel: number, columnHeight: number): number {
  // Fingers are told in whole pixels, and a phone has three for a step.
  const steps = Math.floor(((Math.abs(travel) + 0.5) * dayLength) / step / columnHeight);
  return Math.sign(travel) * steps * step;
}

/** Moves a bar up and down; it may pass midnight, but no further than just to the other side. */
export function moveInDay({ weekDay, start, end }: Placement, by: number): Placement {
  const length = end - start;
  const moved = between(-length, shift(start, by), dayLength);
  return { weekDay, start: moved, end: moved + length };
}

/** Moves a bar to another day, which it doesn't leave. */
export function moveToDay({ start, end }: Placement, weekDay: WeekDay, by: number): Placement {
  const length = end - start;
  const moved = onGrid(between(0, start + by, dayLength - length));
  return { weekDay, start: moved, end: Math.min(onGrid(moved + length), dayLength) };
}

/**
 * Moves the start of a bar, or the starts of several that are the same. A single one loses its half before midnight
 * when that gets too short.
 */
export function moveStarts(placements: Placement[], by: number): Placement[] {
  const earliest = Math.max(0, ...placements.map(({ end }) => end - dayLength));
  const latest = placements.map(({ end }) =>
    end > dayLength && placements.length === 1 ? dayLength : Math.min(end, dayLength) - shortest,
  );
  return placements.map((placement) => {
    const start = Math.max(earliest, Math.min(shift(placement.start, by), ...latest));
    return { ...placement, start };
  });
}

/** The same for ends: a single bar may lose its half after midnight. */
export function moveEnds(placements: Placement[], by: number): Placement[] {
  const latest = Math.min(dayLength, ...placements.map(({ start }) => start + dayLength));
  const earliest = placements.map(({ start }) =>
    start < 0 && placements.length === 1 ? 0 : Math.max(start, 0) + shortest,
  );
  return placements.map((placement) => {
    const end = Math.min(latest, Math.max(shift(placement.end, by), ...earliest));
    return { ...placement, end };
  });
}

/** Sets the time of a bar's start or end to any minute; undefined when the bar would get too short or too long. */
export function setTime(placement: Placement, edge: Edge, minute: number): Placement | undefined {
  const changed = { ...placement, [edge]: minute };
  const ownLength = Math.min(changed.end, dayLength) - Math.max(changed.start, 0);
  return ownLength >= shortest && changed.end - changed.start <= dayLength ? changed : undefined;
}

/** Where a new bar begins that is put at a minute of a day: the last one has ten minutes until midnight. */
export function placeNew(weekDay: WeekDay, minute: number, length = newLength): Placement {
  const start = between(0, onGrid(Math.round(minute)), latestStart);
  return { weekDay, start, end: onGrid(start + length) };
}
