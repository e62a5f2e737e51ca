import { type WeekDay, weekDays_DB } from '../../../base/model/businessDays';
import type { Point } from '../../../base/model/geometry';
import { onDrag } from '../../../base/touch/drag';
import { onFinger } from '../../../base/touch/fingers';
import { barsOf } from '../../data/model/records';
import { minutesOf, moveEnds, moveInDay, moveStarts, moveToDay } from '../model/barMoves';
import { dayLength, halvesOf, type Placement, placedBars, placementOf } from '../model/placements';
import { barsSharing, minuteAt } from '../model/sharedEdges';
import { barAt } from '../model/touchAreas';
import { select } from '../model/weekActions';
import { type Grip, heightOf } from '../model/weekState';
import type { ScheduleScreen } from '../scheduleScreen';
import { finishTouch, show } from './weekActions';

/** A finger that holds a bar: where it began, and the bars that it moves, as they were. */
interface Hold extends Point, Grip {
  position: number;
  from: Map<number, Placement>;
  week: DOMRect;
  moves: number;
}

/** Pixels that a finger may tremble. A phone has three for ten minutes, so it can't be many. */
const tremble = 4;
/** pixels that a finger may leave a day before the bar does */
const besideDay = 10;
/** half of what a thumb should hit, in pixels */
const reach = 22;

const areaOfWeek = () => (document.querySelector('.days') as HTMLElement).getBoundingClientRect();

const dayAt = ({ left, width }: DOMRect, x: number): WeekDay | undefined =>
  weekDays_DB[Math.floor(((x - left) / width) * 7)];

/** Where a point lies on the week; undefined beside it. */
export function placeOnWeek({ x, y }: Point): { weekDay: WeekDay; minute: number } | undefined {
  const week = areaOfWeek();
  const weekDay = dayAt(week, x);
  return weekDay && { weekDay, minute: ((y - week.top) / week.height) * dayLength };
}

/** The position of the bar that a finger means. */
export function barUnder({ schedule, week }: ScheduleScreen, at: Point): number | undefined {
  const place = placeOnWeek(at);
  if (!place) return undefined;
  const bars = barsOf(schedule);
  const layers = placedBars(bars)
    .filter(({ weekDay }) => weekDay === place.weekDay)
    .map((bar) => ({ ...bar, height: heightOf(week, bars, bar) }));
  return barAt(layers, place.minute, (reach / areaOfWeek().height) * dayLength)?.position;
}

export const barElement = (position: number | undefined) =>
  document.getElementById(`ts_slider_container_${position}`);

function distance({ y }: Point, element: Element | null): number {
  const { top = 0, height = 0 } = element?.getBoundingClientRect() ?? {};
  return Math.abs(y - top - height / 2);
}

/**
 * The bar that a finger means on a grip or a time of the selected one. These are larger than what is seen of them, and
 * that room takes nothing from other bars. On the ring of a grip the nearer middle counts.
 */
export function barBeside(screen: ScheduleScreen, at: Point): number | undefined {
  const { schedule, week } = screen;
  const position = barUnder(screen, at);
  if (position === undefined || halvesOf(barsOf(schedule), week.selected).includes(position))
    return undefined;
  const touched = document.elementFromPoint(at.x, at.y);
  if (touched?.closest('.ts_schcontrollerTimeCls > span')) return undefined;
  const ring = touched?.closest('.ts_dragbtn > i');
  return ring && distance(at, ring) <= distance(at, barElement(position)) ? undefined : position;
}

/** The day to which a finger takes a bar. It has to leave the bar's own one clearly; beside the week that counts. */
function dayUnder(week: DOMRect, x: number, own: WeekDay): WeekDay {
  const isNear = [-besideDay, besideDay].some((beside) => dayAt(week, x + beside) === own);
  return isNear ? own : (dayAt(week, x) ?? own);
}

/** The places of the held bars when the finger is somewhere else. */
function carry(held: Hold, at: Point): Placement[] {
  const { part, isShared, from, week } = held;
  const placements = [...from.values()];
  const travel = at.y - held.y;
  const by = isShared ? (travel / week.height) * dayLength : minutesOf(travel, week.height);
  if (part === 'start') return moveStarts(placements, by);
  if (part === 'end') return moveEnds(placements, by);
  return placements.map((placement) => {
    const day = dayUnder(week, at.x, placement.weekDay);
    return day === placement.weekDay ? moveInDay(placement, by) : moveToDay(placement, day, by);
  });
}

/** The position of the bar that an element is a part of. */
export const positionOf = (element: Element) =>
  Number(element.closest<HTMLElement>('.ts_slider_containerCls')?.dataset.frameindex);

/** Takes hold of a bar, by its body or by one of the grips. */
function hold(screen: ScheduleScreen, element: Element, position: number, { x, y }: Point): Hold {
  const bars = barsOf(screen.schedule);
  const isShared = element.matches('.ts_gstdragger');
  const edge = /top/i.test(element.id) ? 'start' : 'end';
  const part = isShared || element.matches('.ts_dragbtn') ? edge : 'body';
  const positions = isShared
    ? barsSharing(bars, edge, minuteAt(placementOf(bars, position), edge))
    : [position];
  const from = new Map(positions.map((each) => [each, placementOf(bars, each)]));
  const week = areaOfWeek();
  screen.menu?.close();
  // With the selection the grip or the time would go that the finger may be on: then the bar waits for the first move.
  const isOnSign = document.elementFromPoint(x, y)?.closest('.ts_dragbtn, .ts_schcontrollerTimeCls');
  const selected = (isOnSign && screen.week.selected) ?? position;
  // The grips of another bar come once it is known to stay.
  if (select(screen, selected)) screen.week.grip = { part };
  show(screen);
  return { position, part, isShared, from, x, y, week, moves: 0 };
}

function move(screen: ScheduleScreen, held: Hold, at: Point): void {
  const { week } = screen;
  // It may have been deleted meanwhile.
  if (week.selected === undefined) return;
  select(screen, held.position);
  week.grip = held;
  if (held.part === 'body') week.hasMenu = false;
  const placements = carry(held, at);
  for (const [index, position] of [...held.from.keys()].entries())
    week.moved.set(position, placements[index] as Placement);
  show(screen);
}

/** Lets fingers move bars, their starts and ends, and those that several share. */
export function dragBars(screen: ScheduleScreen, root: HTMLElement): void {
  let isHeld = false;
  // As long as one finger holds a bar, others mean nothing here.
  onFinger(root, 'fingerdown', '.days', (event) => {
    if (isHeld) event.preventDefault();
  });
  const drag = (selector: string, positionAt: (at: Point, element: HTMLElement) => number | undefined) =>
    onDrag<Hold>(root, selector, 'at once', {
      tremble,
      begin(at, element) {
        // A touch beside the panel only closes it.
        const isOther = screen.week.copied !== undefined || screen.menu?.kind === 'panel';
        const position = isOther ? undefined : positionAt(at, element);
        isHeld = position !== undefined;
        return position === undefined ? undefined : hold(screen, element, position, at);
      },
      move(held, at) {
        held.moves++;
        move(screen, held, at);
      },
      end({ part, moves }, { time }) {
        isHeld = false;
        finishTouch(screen, part === 'body' ? moves : 0, time);
      },
      cancel() {
        isHeld = false;
        const { week } = screen;
        week.moved.clear();
        week.hasMenu = true;
        delete week.grip;
        show(screen);
      },
    });
  // Times stand beside their day.
  drag('.timerContainerCls', (at, { dataset }) =>
    placeOnWeek(at)?.weekDay === dataset.day ? barUnder(screen, at) : barBeside(screen, at),
  );
  drag('.ts_dragbtn', (at, grip) => (barBeside(screen, at) === undefined ? positionOf(grip) : undefined));
  drag('.ts_gstdragger', () => screen.week.selected);
  // Browsers keep the first 15 pixels of a finger's way to themselves, unless its touch is refused.
  const refuse = (event: Event) => (event.target as Element).closest('.days') && event.preventDefault();
  root.addEventListener('touchstart', refuse, { passive: false });
}

const directions: Record<string, [days: number, steps: number]> = {
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
};

/** Moves what has the focus by a step, or to another day. Answers whether the key does that. */
export function moveByKey(screen: ScheduleScreen, element: Element, key: string): boolean {
  const direction = directions[key];
  if (!direction || !element.matches('.ts_contentArea, .ts_dragbtn, .ts_gstdragger')) return false;
  const position = element.matches('.ts_gstdragger') ? screen.week.selected : positionOf(element);
  const { left, top, width } = element.getBoundingClientRect();
  const from = { x: left + width / 2, y: top };
  const held = hold(screen, element, position ?? 0, from);
  const [days, steps] = direction;
  const { week } = held;
  move(screen, held, { x: from.x + (days * week.width) / 7, y: from.y + (steps * week.height) / 144 });
  finishTouch(screen, 0, performance.now());
  return true;
}
