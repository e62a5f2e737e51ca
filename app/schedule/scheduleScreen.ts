import type { response } from './model/records';
import type { WeekState } from './model/weekState';

/**
 * What the schedule screen shows. Its parts are functions from this record to what they draw; whoever changes it asks
 * for a new drawing.
 */
export interface ScheduleScreen {
  schedule: response;
  /** The week was changed since it was opened or saved. */
  isChanged: boolean;
  /** A new week that nobody has touched yet; it may be left without a question. */
  isUntouched: boolean;
  /** playlists that are no longer on the week; their folders go with the next save */
  removedPlaylists: string[];
  week: WeekState;
  draw: () => void;
}
