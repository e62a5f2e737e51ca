import type { Array_Frame_Schedule } from './records';

/**
 * Finds the halves of bars that run past midnight again, after a schedule was read. They name each other by the
 * positions that they had when it was saved.
 */
export function pairBars(bars: Array_Frame_Schedule[]): void {
  const saved = bars.map((bar) => ({ ...bar }));
  for (const [position, bar] of bars.entries()) {
    bar.Frame_Sch_index = position;
    if (bar.Frame_Sch_linkday === '') {
      bar.Frame_Sch_link = undefined;
      continue;
    }
    const partner = saved.findIndex(
      (other) =>
        other.Frame_Sch_linkday === bar.Repeat[0].WeekDay &&
        other.Color === bar.Color &&
        other.Frame_Sch_index === bar.Frame_Sch_link,
    );
    if (partner >= 0) bar.Frame_Sch_link = partner;
  }
}

/**
 * No screen uses this: `removeBars` of the schedule takes both halves off. Takes the other half of a bar off the week,
 * if it has one that names it as well.
 */
export function deleteLoopedFrame(bars: Array_Frame_Schedule[], position: number): void {
  const partner = bars[bars[position]?.Frame_Sch_link ?? -1];
  if (partner?.Frame_Sch_link === position) partner.isFrameScheduleDeleted = true;
}
