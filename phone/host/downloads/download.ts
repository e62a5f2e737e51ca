import { rm } from 'node:fs/promises';
import { basename } from 'node:path';
import { isPackPath } from '../../../base/model/folders';
import { DOWNLOAD_UNZIP_FAIL, RSITE_DOWNLOAD_FAIL } from '../../contract/codes';
import type { FilePath } from '../../contract/files';
import type { AppFolders } from '../appFolders';
import { type DataFolder, workAside } from '../dataFolder';
import { failure } from '../failures';
import { findPlaceToChange } from '../places';
import { renameAll } from '../renameAll';
import type { Settings } from '../settings';
import { storingError, TaskError, type TaskTalk } from '../taskTalk';
import { fetchFile } from './fetchFile';
import { unpack } from './unpack';

/** Where the app finds its packs; without a server they lie with the app itself. */
export function resourceServerOf({ resourceAddress }: Settings): string {
  return resourceAddress ? `${resourceAddress.replace(/\/+$/, '')}/` : '/resources/';
}

/** Only the resource server is asked, whatever a page says. */
function sourceOf(settings: Settings, app: AppFolders, address: string) {
  const server = resourceServerOf(settings);
  const name = address.startsWith(server) ? address.slice(server.length) : '';
  if (!/^[\w.-]+$/.test(name))
    throw new TaskError(RSITE_DOWNLOAD_FAIL, 'This pack isn’t on the resource server.');
  return settings.resourceAddress ? server + name : { folder: app.resources ?? '', name: basename(name) };
}

/** The place of a pack; nothing else is ever replaced or deleted here. */
function placeOf(data: DataFolder, path: FilePath): string {
  if (!isPackPath(path)) throw failure(400, 'No pack lies there.');
  return findPlaceToChange(data, path);
}

/** Fetches a pack and unpacks it into its folder, which holds the old content or all of the new. */
export async function download(
  { settings, app, data }: { settings: Settings; app: AppFolders; data: DataFolder },
  address: string,
  folder: FilePath,
  { signal, report }: TaskTalk,
): Promise<void> {
  const source = sourceOf(settings, app, address);
  const place = placeOf(data, folder);
  await workAside(data, async (aside) => {
    const archive = `${aside}.zip`;
    const old = `${aside}.old`;
    try {
      await fetchFile(source, archive, signal, (progress) => report({ progress }));
      report({ hasArrived: true });
      await unpack(archive, aside, signal).catch((error: NodeJS.ErrnoException) => {
        // The texts of the system's errors name folders of the machine.
        const reason = error.syscall ? error.code : error.message;
        throw storingError(error, DOWNLOAD_UNZIP_FAIL, `The pack can’t be unpacked: ${reason}`);
      });
      signal.throwIfAborted();
      await renameAll(data, [
        [place, old],
        [aside, place],
      ]);
    } finally {
      for (const rest of [archive, old]) await rm(rest, { recursive: true, force: true });
    }
  });
}

/** Deletes a pack, or one file of it. */
export async function removeDownload(data: DataFolder, path: FilePath): Promise<void> {
  await rm(placeOf(data, path), { recursive: true, force: true });
}
