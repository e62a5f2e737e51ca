import { logError } from './logger';
import { files } from './plugins/files';

/**
 * Files that this page shows. A second tab or device may delete them before the design that uses them is saved, and the
 * user saves what he sees.
 */
const kept = new Map<string, Promise<Blob | undefined>>();

export function keepFile(path: string): void {
  if (kept.has(path)) return;
  const reading = files.readBytes(path).catch((error: Error) => {
    logError(error.message, 'keepFile');
    return undefined;
  });
  kept.set(path, reading);
}

export const keptFile = async (path: string): Promise<Blob | undefined> => kept.get(path);
