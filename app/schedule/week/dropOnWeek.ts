import type { Point } from '../../common/model/geometry';
import type { BarItem } from '../model/bars';
import type { ScheduleScreen } from '../scheduleScreen';

/*
 * A design or playlist on its way from the panel to a day. `at` is in pixels of the window: `x` is the finger's, `y` the
 * upper edge of the held picture.
 */

/** Shows which hours an item would get that is held over the week; without a place, no longer. */
export function holdOverWeek(_screen: ScheduleScreen, _at?: Point): void {}

/**
 * Gives an item a bar of three hours. Answers the text of a dialog when it is refused; then nothing was changed. Besides
 * a day the item may be dropped anywhere: nothing happens there. Fails when a playlist can't be read.
 */
export async function dropOnWeek(
  _screen: ScheduleScreen,
  _item: BarItem,
  _at: Point,
): Promise<{ refusal?: string }> {
  return {};
}
