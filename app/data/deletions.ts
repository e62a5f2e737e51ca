import { rootPath } from '../../base/model/folders';
import { deleteTemplateFromDB, type SavedTemplate } from '../common/manager/savedTemplates';
import { files } from '../common/plugins/files';
import { foldersOfSchedule } from './copies';
import { deleteScheduleFromDBByID, type SavedSchedule } from './scheduleIndex';

const itemFolder = new RegExp(
  `^${rootPath.replace('.', '\\.')}/[^/]+/(MyTemplate|MySchedule|Playlist)/[^/]+$`,
);

/** Deletes the folder of one design or schedule, never one that holds several. A missing one counts as deleted. */
async function deleteItemFolder(folder: string): Promise<void> {
  const isItem = itemFolder.test(folder) && !/\/\.{1,2}(\/|$)/.test(folder);
  if (!isItem) throw new Error(`This isn’t the folder of a design or schedule: ${folder}`);
  if (await files.exists(folder)) await files.remove(folder);
}

export async function deleteTemplate({ templateId, tempPath }: SavedTemplate): Promise<void> {
  await deleteItemFolder(tempPath.slice(0, tempPath.lastIndexOf('/')));
  await deleteTemplateFromDB(templateId);
}

/** Deletes a schedule with its playlists. */
export async function deleteSchedule({ scheduleId, scheduleName }: SavedSchedule): Promise<void> {
  const { schedule, playlists } = foldersOfSchedule(scheduleName);
  await deleteItemFolder(schedule);
  await deleteItemFolder(playlists);
  await deleteScheduleFromDBByID(scheduleId);
}
