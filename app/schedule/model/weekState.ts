/** What the week area shows besides the bars of the schedule. */
export interface WeekState {
  /** position of the bar whose handles and times are shown */
  selected?: number;
  /** position of a bar whose copy waits for its place */
  copied?: number;
}

/**
 * The week area of a schedule that was just opened or begun. New items take their colours from `colorIndex` on: after
 * "Create New" that is the number of saved schedules, after a default week the index behind that of its colour.
 */
export function newWeekState(_colorIndex = 0): WeekState {
  return {};
}
