import { closeSync, fsync, lstatSync, mkdirSync, openSync } from 'node:fs';
import { dirname } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { promisify } from 'node:util';

const isWindows = process.platform === 'win32';
const flushOpen = promisify(fsync);

/** Has the disk itself hold what was written to a file, or the names in a folder. */
export async function flush(place: string): Promise<void> {
  // Windows does so only for what was opened to write, which a folder can't be.
  if (isWindows && lstatSync(place).isDirectory()) return;
  const file = openSync(place, isWindows ? 'r+' : 'r');
  await flushOpen(file).finally(() => closeSync(file));
}

/**
 * Renames something, at once where that goes. Windows refuses it for as long as a browser or a virus scanner reads one
 * of the files: then it is tried again for a second.
 */
export async function onceUnread(rename: () => void): Promise<void> {
  for (let triesLeft = 20; ; triesLeft--) {
    try {
      return rename();
    } catch (error) {
      const isRead = ['EPERM', 'EBUSY', 'EACCES'].includes((error as NodeJS.ErrnoException).code ?? '');
      if (!isRead || triesLeft === 0) throw error;
    }
    await wait(50);
  }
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
