import { rootPath } from '../../base/model/folders';
import type { TableEntry } from '../common/mirroredTable';
import { files } from '../common/plugins/files';
import {
  getTemplateInfo,
  type SavedTemplate,
  savedTemplates,
  templateDeletion,
} from '../common/savedTemplates';
import { foldersOfSchedule } from './copies';
import { replaceFolders } from './replaceFolders';
import { getScheduleInfo, type SavedSchedule, savedSchedules, scheduleDeletion } from './scheduleIndex';

const itemFolder = new RegExp(
  `^${rootPath.replace('.', '\\.')}/[^/]+/(MyTemplate|MySchedule|Playlist)/[^/]+$`,
);

/**
 * Deletes the folders of one design or schedule, never one that holds several, and what lists it, all at once. Missing
 * ones count as deleted. What a second device has saved there since the first one was seen stays, and this fails.
 */
async function deleteItem(folders: string[], deletion: TableEntry, seen: string): Promise<void> {
  const wrong = folders.find((folder) => !itemFolder.test(folder) || /\/\.{1,2}(\/|$)/.test(folder));
  if (wrong !== undefined) throw new Error(`This isn’t the folder of a design or schedule: ${wrong}`);
  // Nothing takes their places.
  await replaceFolders(folders, async () => undefined, deletion, seen);
}

/** Deletes a design. Where a second tab has deleted it since, another one may have its folder. */
export async function deleteTemplate({ templateId, tempPath }: SavedTemplate): Promise<void> {
  const folder = tempPath.slice(0, tempPath.lastIndexOf('/'));
  const seen = await files.idOf(folder);
  await getTemplateInfo();
  if (savedTemplates().some((design) => design.templateId === templateId))
    await deleteItem([folder], templateDeletion(templateId), seen);
}

/** Deletes a schedule with its playlists. Where a second tab has deleted it since, another one may have its name. */
export async function deleteSchedule({ scheduleName, scheuleFilePath }: SavedSchedule): Promise<void> {
  const { schedule, playlists } = foldersOfSchedule(scheduleName);
  const seen = await files.idOf(schedule);
  await getScheduleInfo();
  if (!savedSchedules().some((saved) => saved.scheuleFilePath === scheuleFilePath)) return;
  await deleteItem([schedule, playlists], scheduleDeletion(scheduleName), seen);
}
