import { files } from '../common/plugins/files';
import { getTemplateInfo, templatesOf } from '../common/savedTemplates';
import { setSessionStorageValue } from '../common/webStorage';
import { foldersOfSchedule } from './copies';
import { type ReadSchedule, readSchedule } from './model/scheduleReader';

/** The saved designs that may play on the active model type, the newest first. */
export const activeDesigns = () => templatesOf();

/** Their ids: documents may name designs that are gone. */
export const getTemplateIDArray = () => activeDesigns().map(({ templateId }) => templateId);

/** The files of a saved schedule. */
export function filesOfSchedule(name: string, programId: string) {
  const { schedule } = foldersOfSchedule(name);
  const folder = `${schedule}/Schedules/${programId}`;
  return {
    displayDocument: `${schedule}/temp/localsch.sch`,
    appDocument: `${folder}/localsch.sch`,
    picture: `${folder}/${name}.PNG`,
  };
}

/** A schedule with the text of the document that it was read from. */
type ScheduleFile = ReadSchedule & { document: string };

/** Reads a saved schedule. Another screen may have saved it a moment ago, with a design that is as new. */
export async function readScheduleFile(path: string): Promise<ScheduleFile> {
  await getTemplateInfo();
  const document = await files.readText(path);
  return { ...readSchedule(document, getTemplateIDArray()), document };
}

/** Reads a saved schedule that will be edited: its orientation becomes that of the screen. */
export async function openSchedule(path: string): Promise<ScheduleFile> {
  const read = await readScheduleFile(path);
  setSessionStorageValue('orientationType', read.schedule.Program[0].TemplateOrientation);
  return read;
}
