import { longestName, takenName } from '../../base/model/names';
import { mirroredTable, statement } from './mirroredTable';
import { getActivePlayerType, getContentsRootPath } from './playerType';
import { files } from './plugins/files';

/** A saved design, as the session list "TEMPLATE_INFO" holds it. */
export interface SavedTemplate {
  templateId: number;
  /** with ".LFD" */
  templateName: string;
  /** path of the LFD file below the root */
  tempPath: string;
  thumbPath: string;
  /** category code */
  categoryName: string;
  orientationType: 'landscape' | 'portrait';
  /** seconds */
  duration: number;
  playerType: number;
}

const most = 30;

const { rows, change, entry } = mirroredTable<SavedTemplate>({
  database: 'TemplateDB',
  create: `CREATE TABLE IF NOT EXISTS tbl_Templates (
    templateId INTEGER PRIMARY KEY AUTOINCREMENT,
    templateName TEXT NOT NULL,
    tempPath TEXT NOT NULL,
    thumbPath TEXT NOT NULL,
    categoryName TEXT NOT NULL,
    orientationType TEXT NOT NULL,
    duration REAL NOT NULL,
    playerType INTEGER NOT NULL,
    changed INTEGER NOT NULL,
    UNIQUE (templateName, playerType))`,
  select: `SELECT templateId, templateName, tempPath, thumbPath, categoryName, orientationType, duration, playerType
    FROM tbl_Templates ORDER BY changed DESC`,
  key: 'TEMPLATE_INFO',
  list: 'myTemplateInfoArrs',
});

/** The saved designs of all model types, the one changed last first. */
export const savedTemplates = rows;

/** Folders of designs on disk; one may be there without a row. */
let takenFolders: string[] = [];

/** Reads the saved designs anew. */
export async function getTemplateInfo(): Promise<void> {
  const folder = `${getContentsRootPath()}/MyTemplate`;
  const [entries] = await Promise.all([files.listFolder(folder), change()]);
  takenFolders = entries?.map(({ name }) => `${folder}/${name}`) ?? [];
}

type TemplateRow = [
  templateName: string,
  tempPath: string,
  thumbPath: string,
  categoryName: string,
  orientationType: SavedTemplate['orientationType'],
  playerType: number,
  duration: number,
];

// A replaced design keeps its id: schedules name it by that.
const insert = (...values: TemplateRow) =>
  statement(
    `INSERT INTO tbl_Templates
      (templateName, tempPath, thumbPath, categoryName, orientationType, playerType, duration, changed)
      VALUES (?, ?, ?, ?, ?, ?, ?, (SELECT coalesce(max(changed), 0) + 1 FROM tbl_Templates))
      ON CONFLICT (templateName, playerType) DO UPDATE SET
        tempPath = excluded.tempPath, thumbPath = excluded.thumbPath, categoryName = excluded.categoryName,
        orientationType = excluded.orientationType, duration = excluded.duration, changed = excluded.changed`,
    ...values,
  );

/** Registers a design at the top of the list, in the place of one of the same name and model type. */
export const insertTemplateInfo = (...row: TemplateRow) => change(insert(...row));

/** Registers a design together with its folder. */
export const templateEntry = (...row: TemplateRow) => entry(insert(...row));

export const updateTemplateFromDB = insertTemplateInfo;

/** No screen uses this: `templateDeletion` takes a design off the list together with its folder. */
export function deleteTemplateFromDBByName(templateName: string, playerType: number): Promise<void> {
  return change(
    statement(
      'DELETE FROM tbl_Templates WHERE templateName = ? AND playerType = ?',
      templateName,
      playerType,
    ),
  );
}

const deletion = (templateId: number) =>
  statement('DELETE FROM tbl_Templates WHERE templateId = ?', templateId);

/** No screen uses this either. */
export const deleteTemplateFromDB = (templateId: number): Promise<void> => change(deletion(templateId));

/** Takes a design off the list together with its folder. */
export const templateDeletion = (templateId: number) => entry(deletion(templateId));

/** No screen uses this: a save enters the length with all else (`templateEntry`). */
export function setTemplateDurationInDb(
  templateName: string,
  seconds: number,
  playerType: number,
): Promise<void> {
  return change(
    statement(
      'UPDATE tbl_Templates SET duration = ? WHERE templateName = ? AND playerType = ?',
      seconds,
      templateName,
      playerType,
    ),
  );
}

/** The saved designs of a model type, the active one if none is named; the newest first. */
export const templatesOf = (modelType: number = getActivePlayerType()): SavedTemplate[] =>
  savedTemplates().filter(({ playerType }) => playerType === modelType);

/**
 * No screen uses this: `getTemplateDurationFrmTemplateId` is the way, as names change. The seconds that a design of the
 * active model type plays.
 */
export function getTemplateDurationFrmTemplateName(templateName: string): number | undefined {
  return templatesOf().find((template) => template.templateName === templateName)?.duration;
}

export function getTemplateDurationFrmTemplateId(templateId: number | string): number | undefined {
  return savedTemplates().find((template) => template.templateId === Number(templateId))?.duration;
}

/** The names of a model type's designs, without ".LFD". */
export function getTemplateNameList(modelType?: number): string[] {
  return templatesOf(modelType).map(({ templateName }) => templateName.replace(/\.LFD$/, ''));
}

/** Whether one more design may be saved. All model types count. */
export function isAddTemplateAllowed(): boolean {
  return savedTemplates().length < most;
}

/** A free folder for a copy of the design in a folder; its last part is the copy's name. */
export function getNewTemplatePath(folderPath: string): string {
  const split = folderPath.lastIndexOf('/') + 1;
  const name = folderPath.slice(split);
  const taken = [
    ...takenFolders,
    ...savedTemplates().map(({ tempPath }) => tempPath.slice(0, tempPath.lastIndexOf('/'))),
  ];
  for (let number = 1; ; number++) {
    const ending = `_${String(number).padStart(2, '0')}`;
    const path = folderPath.slice(0, split) + name.slice(0, longestName - ending.length).trimEnd() + ending;
    if (!takenName(taken, path)) return path;
  }
}
