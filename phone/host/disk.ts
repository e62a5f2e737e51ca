import { closeSync, fsync, mkdirSync, openSync } from 'node:fs';
import { dirname } from 'node:path';
import { promisify } from 'node:util';

const flushOpen = promisify(fsync);

/** Has the disk itself hold what was written to a file, or the names in a folder. */
export async function flush(place: string): Promise<void> {
  const file = openSync(place, 'r');
  await flushOpen(file).finally(() => closeSync(file));
}

interface FolderFlush {
  running: Promise<void>;
  /** starts when the running one has ended */
  next?: Promise<void>;
}

const folderFlushes = new Map<string, FolderFlush>();

/**
 * Has the disk itself hold the names in a folder. What is asked for while a flush runs shares the one after it:
 * the running one may have missed the newest names.
 */
export function flushFolder(folder: string): Promise<void> {
  const known = folderFlushes.get(folder);
  if (!known) return startFolderFlush(folder);
  const start = () => startFolderFlush(folder);
  known.next ??= known.running.then(start, start);
  return known.next;
}

function startFolderFlush(folder: string): Promise<void> {
  const flushed: FolderFlush = { running: flush(folder) };
  folderFlushes.set(folder, flushed);
  const end = () => {
    if (!flushed.next) folderFlushes.delete(folder);
  };
  flushed.running.then(end, end);
  return flushed.running;
}

/** Makes a folder and its parents. */
export async function makeFolders(place: string): Promise<void> {
  let first: string | undefined;
  try {
    first = mkdirSync(place, { recursive: true });
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== 'ENOENT') throw error;
    // On a read-only disk Node.js only says that the new folder isn't there.
    throw Object.assign(new Error(`The disk is read-only: ${place}`), { code: 'EROFS' });
  }
  for (let made = place; first && made.length >= first.length; made = dirname(made)) {
    await flushFolder(dirname(made));
  }
}
