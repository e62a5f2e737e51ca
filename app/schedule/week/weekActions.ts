import type { BarItem } from '../model/bars';
import type { StackingOf } from '../model/scheduleWriter';
import type { ScheduleScreen } from '../scheduleScreen';

/** Ends the selection of a bar, or a copy that waits. Answers whether there was any. */
export function clearSelection(_screen: ScheduleScreen): boolean {
  return false;
}

/** Takes all bars of a deleted design or playlist off the week. */
export function removeBarsOf(_screen: ScheduleScreen, _item: BarItem): void {}

/** How far up each bar lies, for saving. */
export function stackingOf(_screen: ScheduleScreen): StackingOf {
  return () => undefined;
}
