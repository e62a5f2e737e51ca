import { getNewTemplatePath, insertTemplateInfo, type SavedTemplate } from '../common/manager/savedTemplates';
import { xmlText } from '../common/model/xml';
import { getContentsRootPath } from '../common/playerType';
import { files } from '../common/plugins/files';
import { insertScheduleInfo, type SavedSchedule } from './scheduleIndex';

const folderOf = (path: string) => path.slice(0, path.lastIndexOf('/'));
const nameOf = (path: string) => path.slice(path.lastIndexOf('/') + 1);

/** Does some work in a new folder; when it fails, the folder goes again. */
async function inNewFolder(folder: string, work: () => Promise<void>): Promise<void> {
  try {
    await work();
  } catch (error) {
    await files.remove(folder).catch(() => {});
    throw error;
  }
}

/** Copies a design under a name of its own, to the top of the list. */
export async function copyTemplate(template: SavedTemplate): Promise<void> {
  const source = folderOf(template.tempPath);
  const folder = getNewTemplatePath(source);
  const [oldName, name] = [nameOf(source), nameOf(folder)];
  const document = `${folder}/${name}.LFD`;
  await files.copy(source, folder);
  await inNewFolder(folder, async () => {
    await files.move(`${folder}/${oldName}.LFD`, document);
    await files.move(`${folder}/${oldName}.LFD.PNG`, `${document}.PNG`);
    const { categoryName, orientationType, playerType, duration } = template;
    await insertTemplateInfo(
      `${name}.LFD`,
      document,
      `${document}.PNG`,
      categoryName,
      orientationType,
      playerType,
      duration,
    );
  });
}

/** "Lunch" becomes "Lunch_01", or the next number that no folder has. */
async function createSchName(parent: string, name: string): Promise<string> {
  const taken = new Set((await files.listFolder(parent))?.map((entry) => entry.name));
  for (let number = 1; ; number++) {
    const copy = `${name}_${String(number).padStart(2, '0')}`;
    if (!taken.has(copy)) return copy;
  }
}

/** The folders that belong to a schedule of the active model type. */
export function foldersOfSchedule(name: string): { schedule: string; playlists: string } {
  const root = getContentsRootPath();
  return { schedule: `${root}/MySchedule/${name}`, playlists: `${root}/Playlist/${name}` };
}

const nameElement = (name: string) => `<scheduleName>${xmlText(name)}</scheduleName>`;

/** Copies a schedule with its playlists under a name of its own. */
export async function copySchedule(schedule: SavedSchedule): Promise<void> {
  const { scheduleName: oldName } = schedule;
  const source = foldersOfSchedule(oldName);
  const name = await createSchName(folderOf(source.schedule), oldName);
  const copy = foldersOfSchedule(name);
  await files.copy(source.schedule, copy.schedule);
  await inNewFolder(copy.schedule, async () => {
    const folder = copy.schedule + folderOf(schedule.scheuleFilePath).slice(source.schedule.length);
    const document = `${folder}/${nameOf(schedule.scheuleFilePath)}`;
    const content = await files.readText(document);
    await files.write(
      document,
      content.replace(nameElement(oldName), () => nameElement(name)),
    );
    for (const ending of ['.PNG', '.PNG.PNG'])
      if (await files.exists(`${folder}/${oldName}${ending}`))
        await files.move(`${folder}/${oldName}${ending}`, `${folder}/${name}${ending}`);
    if (await files.exists(source.playlists)) await files.copy(source.playlists, copy.playlists);
    await insertScheduleInfo({
      name,
      filePath: document,
      thumbNailPath: `${folder}/${name}.PNG`,
      isSent: false,
      orientation: schedule.orientation,
      colorIndex: schedule.colorindx,
    });
  });
}
