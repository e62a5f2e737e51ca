import { logError } from '../common/logger';
import { getContentsRootPath } from '../common/playerType';
import { files } from '../common/plugins/files';
import { foldersOfSchedule } from '../data/copies';
import { barsOf } from '../data/model/records';
import { clearOldFiles } from '../data/replaceFolders';
import { openSchedule } from '../data/scheduleFiles';
import { savedSchedules } from '../data/scheduleIndex';
import { getnewIndex } from './model/colors';
import { getFolderID } from './model/ids';
import { isFolderName } from './model/naming';
import { newWeekState } from './model/weekState';
import { createNewSchedule } from './newSchedule';
import { hasBars, type ScheduleScreen } from './scheduleScreen';
import { clearSelection } from './week/weekActions';

/** Shows another schedule; `colorIndex` is where new items begin to look for a colour. */
function showSchedule(
  screen: ScheduleScreen,
  shown: Pick<ScheduleScreen, 'schedule' | 'documents' | 'isNew' | 'playlists' | 'playlistFolder'>,
  colorIndex: number,
): void {
  const { isNew } = shown;
  clearSelection(screen);
  Object.assign(screen, shown, {
    isFirstTime: isNew,
    week: newWeekState(colorIndex),
    removedPlaylists: [],
  });
  // A week that was filled by itself is worth a question before another one takes its place.
  screen.isChanged = isNew && hasBars(screen);
  screen.isUntouched = isNew;
  screen.draw();
}

/** A place for the playlists of the week that is opened. */
function newPlaylistFolder(): string {
  const folder = `${getContentsRootPath()}/NewPlaylists`;
  // Weeks that were open earlier have left theirs there.
  clearOldFiles(folder);
  return `${folder}/${getFolderID()}`;
}

/** Answers where the playlists of a saved week lie while it is open. On a full disk they can be looked at where they are. */
async function copySavedPlaylists(saved: string): Promise<string> {
  const copies = newPlaylistFolder();
  try {
    if (await files.exists(saved)) await files.copy(saved, copies);
    return copies;
  } catch (error) {
    logError((error as Error).message, 'copySavedPlaylists');
    return saved;
  }
}

/** Begins a new schedule, with an empty week unless told otherwise. */
export async function beginSchedule(screen: ScheduleScreen, isEmpty = true): Promise<void> {
  const schedule = await createNewSchedule(screen.givenNames, isEmpty);
  const [bar] = barsOf(schedule);
  screen.isBegunEmpty = isEmpty;
  showSchedule(
    screen,
    { schedule, documents: [], isNew: true, playlists: [], playlistFolder: newPlaylistFolder() },
    bar ? getnewIndex(bar.Color) + 1 : savedSchedules().length,
  );
}

/** Opens a saved schedule. Without a name it has the one that its document tells. */
export async function loadSchedule(screen: ScheduleScreen, path: string, name: string): Promise<void> {
  const { schedule, playListArray: playlists, document } = await openSchedule(path);
  const [program] = schedule.Program;
  program.ScheduleName = name || program.ScheduleName;
  if (!isFolderName(program.ScheduleName)) throw new Error('No folder can have the name of this schedule.');
  const playlistFolder = await copySavedPlaylists(foldersOfSchedule(program.ScheduleName).playlists);
  showSchedule(screen, { schedule, documents: [document], isNew: false, playlists, playlistFolder }, 0);
}
