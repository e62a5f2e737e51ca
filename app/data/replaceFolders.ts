import { logError } from '../common/logger';
import type { TableEntry } from '../common/mirroredTable';
import { files } from '../common/plugins/files';

/** Removes a folder with all that it holds, if there is one. What can't be removed does no harm. */
export async function clearDirectory(path: string): Promise<void> {
  try {
    if (await files.exists(path)) await files.remove(path);
  } catch (error) {
    logError((error as Error).message, 'clearDirectory');
  }
}

// Names of designs, schedules and playlists hold no full stops.
const [made, former] = ['.new', '.old'];

/** Removes what a page that was closed while it replaced a folder has left beside it. */
export async function clearBeside(folder: string): Promise<void> {
  for (const ending of [made, former]) await clearDirectory(folder + ending);
}

/**
 * Gives folders a new content, or makes them. `fill` makes a new one beside each; then they take their places and are
 * entered where they are listed, all at once, whatever becomes of the page.
 */
export async function replaceFolders(
  folders: string[],
  fill: (...made: string[]) => Promise<void>,
  { database, statements, readAnew }: TableEntry,
): Promise<void> {
  for (const folder of folders) await clearBeside(folder);
  try {
    await fill(...folders.map((folder) => folder + made));
    await files.replaceAll(folders, made, former, { database, statements });
  } finally {
    for (const folder of folders) await clearBeside(folder);
  }
  await readAnew();
}
