import type { Sorting } from '../../base/touch/model/sorting';
import { type Array_CustomPlaylist, barsOnWeek, type response } from '../data/model/records';
import type { PlaylistEntry } from '../data/model/scheduleReader';
import { filesOfSchedule } from '../data/scheduleFiles';
import type { PlaylistRow } from './model/playlistRows';
import type { Opening } from './model/screenAddress';
import { emptySchedule } from './model/week';
import { newWeekState, type WeekState } from './model/weekState';

/** A playlist that is being edited, in the place of the week. */
export interface PlaylistEditor {
  /** as its document has it */
  playlist: Array_CustomPlaylist;
  rows: PlaylistRow[];
  /** The playlist was just made: the panel doesn't show it yet. */
  isNew: boolean;
  /** What was dropped last isn't stored yet. */
  isStoring: boolean;
  /** a row on its way to another place */
  sorting?: Sorting | undefined;
  /** Shows the week again. */
  close: () => void;
}

/**
 * What the schedule screen shows. Its parts are functions from this record to what they draw; whoever changes it asks
 * for a new drawing.
 */
export interface ScheduleScreen {
  opening: Opening;
  /** Its `ScheduleName` is also the name of its folders. */
  schedule: response;
  /**
   * what its document may say as far as this screen knows: what was read or saved last, and what it has tried to save
   * since, as the answer may have been lost
   */
  documents: string[];
  /** The schedule was begun on this visit, not read. */
  isNew: boolean;
  /** The schedule was never saved. */
  isFirstTime: boolean;
  /** Its week was empty at first, not filled from the store's hours. */
  isBegunEmpty: boolean;
  /** The week was changed since it was opened or saved. */
  isChanged: boolean;
  /** A new week that nobody has touched yet; it may be left without a question. */
  isUntouched: boolean;
  /** names that new schedules got on this visit */
  givenNames: string[];
  /** the schedule's playlists, as the panel lists them */
  playlists: PlaylistEntry[];
  /** where their documents lie, apart from all others: a second device may have the same schedule open. Saves copy them */
  playlistFolder: string;
  /** playlists that were deleted since the schedule was opened; saves leave their folders out */
  removedPlaylists: string[];
  week: WeekState;
  /** what lies over the week, and what closes it */
  menu?: { kind: 'names' | 'panel'; close: () => void } | undefined;
  /** the playlist in the panel that shows what can be done with it */
  playlistInAction: string;
  editor?: PlaylistEditor | undefined;
  draw: () => void;
}

/** The screen before a schedule is on it. */
export function newScreen(opening: Opening, draw: () => void): ScheduleScreen {
  return {
    opening,
    schedule: emptySchedule('', ''),
    documents: [],
    isNew: false,
    isFirstTime: false,
    isBegunEmpty: false,
    isChanged: false,
    isUntouched: false,
    givenNames: [],
    playlists: [],
    playlistFolder: '',
    removedPlaylists: [],
    week: newWeekState(),
    playlistInAction: '',
    draw,
  };
}

export const nameOf = ({ schedule }: ScheduleScreen): string => schedule.Program[0].ScheduleName;

/** Where its document lies once it is saved. */
export const pathOf = (screen: ScheduleScreen): string =>
  filesOfSchedule(nameOf(screen), screen.schedule.Program[0].Program_Id).appDocument;

export const hasBars = ({ schedule }: ScheduleScreen): boolean => barsOnWeek(schedule).length > 0;
