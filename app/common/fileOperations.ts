import { logError } from './logger';
import { files } from './plugins/files';

/** Answers the outcome as a value, to the caller's promise and to its callback. */
async function outcome<Result>(
  work: Promise<Result>,
  failed: Result,
  callback: ((result: Result) => void) | undefined,
  name: string,
): Promise<Result> {
  const result = await work.catch((error: Error) => {
    logError(error.message, name);
    return failed;
  });
  callback?.(result);
  return result;
}

type Done = (succeeded: boolean) => void;

/** Copies a folder with everything below it; `dstPath` names the new folder itself. */
export function copyFolder(srcPath: string, dstPath: string, callback?: Done): Promise<boolean> {
  const copied = files.copy(srcPath, dstPath).then(() => true);
  return outcome(copied, false, callback, 'copyFolder');
}

export function deleteFolder(srcPath: string, callback?: Done): Promise<boolean> {
  const removed = files.remove(srcPath).then(() => true);
  return outcome(removed, false, callback, 'deleteFolder');
}

export function renameFile(
  currentName: string,
  currentDir: string,
  newName: string,
  callback?: Done,
): Promise<boolean> {
  const folder = currentDir.endsWith('/') ? currentDir : `${currentDir}/`;
  const renamed = files.move(folder + currentName, folder + newName).then(() => true);
  return outcome(renamed, false, callback, 'renameFile');
}

/** The names of the folders directly inside one, or null when it can't be read. */
export function subFolders(
  parentDir: string,
  callback?: (names: string[] | null) => void,
): Promise<string[] | null> {
  const names = files
    .listFolder(parentDir)
    .then((entries) => entries?.filter((entry) => entry.isFolder).map((entry) => entry.name) ?? null);
  return outcome(names, null, callback, 'subFolders');
}
