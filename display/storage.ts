import { randomUUID } from 'node:crypto';
import { readlinkSync, statfsSync } from 'node:fs';
import { mkdir, open, readdir, rename, rm, stat, symlink, writeFile } from 'node:fs/promises';
import { basename, dirname, join } from 'node:path';
import type { TransferFile } from '../phone/contract/displayProtocol';

/** What a display holds. The set that it plays is the one that `current` points to. */
export interface Storage {
  folder: string;
  /** bytes; without a number, as many as the disk has */
  size?: number;
  /** bytes of the set that plays */
  used: number;
}

const currentOf = (folder: string) => join(folder, 'current');

async function sizeOf(folder: string): Promise<number> {
  const entries = await readdir(folder, { recursive: true, withFileTypes: true }).catch(() => []);
  const files = entries.filter((entry) => entry.isFile());
  const sizes = await Promise.all(
    files.map(async (file) => (await stat(join(file.parentPath, file.name))).size),
  );
  return sizes.reduce((sum, size) => sum + size, 0);
}

/** Opens a display's folder; sets that never became current are cleared away. */
export async function openStorage(folder: string, size?: number): Promise<Storage> {
  await mkdir(folder, { recursive: true });
  const storage = { folder, used: await sizeOf(currentOf(folder)), ...(size !== undefined && { size }) };
  await clearOldSets(storage);
  return storage;
}

/** The name of the set that plays; empty when nothing was sent yet. */
function playingSet(folder: string): string {
  try {
    return basename(readlinkSync(currentOf(folder)));
  } catch {
    return '';
  }
}

async function clearOldSets({ folder }: Storage): Promise<void> {
  const current = playingSet(folder);
  for (const name of await readdir(folder))
    if (/^set-/.test(name) && name !== current)
      await rm(join(folder, name), { recursive: true, force: true });
}

export function spaceOf({ folder, size, used }: Storage): { total: number; free: number } {
  const disk = statfsSync(folder);
  const total = size ?? disk.blocks * disk.bsize;
  return { total, free: Math.max(0, Math.min(total - used, disk.bavail * disk.bsize)) };
}

/** Writes a small file so that its place holds all of the old content or all of the new one. */
export async function writeWhole(place: string, content: string | Uint8Array, mode = 0o666): Promise<void> {
  const aside = `${place}.new`;
  await writeFile(aside, content, { mode, flush: true });
  await rename(aside, place);
}

/** A set that is on its way. */
export interface IncomingSet {
  folder: string;
  files: TransferFile[];
  /** by position, whether a file is there */
  hasArrived: boolean[];
}

/** Names come from the network: each is a single one, and none leads anywhere else. */
export function isPlainName(name: string): boolean {
  return name !== '' && name !== '.' && name !== '..' && !/[/\\\0]/.test(name);
}

export function beginSet(storage: Storage, files: TransferFile[]): IncomingSet {
  const folder = join(storage.folder, `set-${randomUUID()}`);
  return { folder, files, hasArrived: files.map(() => false) };
}

/** Where a file of the set goes; its folder is there. */
export async function placeIn({ folder }: IncomingSet, { kind, id, name }: TransferFile): Promise<string> {
  const parent = join(folder, kind, id);
  await mkdir(parent, { recursive: true });
  return join(parent, name);
}

async function flushFolder(folder: string): Promise<void> {
  const handle = await open(folder, 'r');
  await handle.sync().finally(() => handle.close());
}

/** Has the display play the set: whatever happens, it has all of the old one or all of the new one. */
export async function makeCurrent(storage: Storage, set: IncomingSet): Promise<void> {
  await mkdir(set.folder, { recursive: true });
  const lines = set.files.map(({ kind, id, name, size }) => `${kind}/${id}/${name}  ${size} bytes`);
  await writeFile(join(set.folder, 'files.txt'), `${lines.join('\n')}\n`, { flush: true });
  await flushFolder(set.folder);
  const link = join(storage.folder, `link-${randomUUID()}`);
  await symlink(basename(set.folder), link);
  await rename(link, currentOf(storage.folder));
  await flushFolder(storage.folder);
  storage.used = await sizeOf(currentOf(storage.folder));
  await clearOldSets(storage);
}

/** Clears away a set that won't play. A file that is still being written may need a second try. */
export async function forgetSet({ folder }: IncomingSet): Promise<void> {
  if (basename(folder) === playingSet(dirname(folder))) return;
  await rm(folder, { recursive: true, force: true, maxRetries: 5 });
}
