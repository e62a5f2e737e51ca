import { logError } from '../common/logger';
import { files } from '../common/plugins/files';

/** Removes a folder with all that it holds, if there is one. What can't be removed does no harm. */
export async function clearDirectory(path: string): Promise<void> {
  try {
    if (await files.exists(path)) await files.remove(path);
  } catch (error) {
    logError((error as Error).message, 'clearDirectory');
  }
}

/**
 * Gives a folder a new content. That is made beside it and takes its place at once, and the former folder comes back
 * when the rest of the work fails.
 */
export async function replaceFolder(
  folder: string,
  fill: (newFolder: string) => Promise<void>,
  rest: () => Promise<void>,
): Promise<void> {
  // Names of schedules hold no full stops.
  const [made, former] = [`${folder}.new`, `${folder}.old`];
  await clearDirectory(made);
  try {
    await fill(made);
    const hasFormer = await files.exists(folder);
    if (hasFormer) {
      await clearDirectory(former);
      await files.move(folder, former);
    }
    try {
      await files.move(made, folder);
      await rest();
    } catch (error) {
      await clearDirectory(folder);
      if (hasFormer) await files.move(former, folder);
      throw error;
    }
  } catch (error) {
    await clearDirectory(made);
    throw error;
  }
  await clearDirectory(former);
}
