import { lstatSync } from 'node:fs';
import { dirname, join } from 'node:path';
import type { FilePath } from '../contract/files';
import type { DataFolder } from './dataFolder';
import { failure } from './failures';

function findTop(data: DataFolder, top: string, [name = '']: string[]): string | undefined {
  if (top === 'storage') return data.files;
  if (top === 'media') return data.media;
  // What an earlier program has begun was removed: nobody may go on with the rest of it.
  return top === 'half-done' && name.startsWith(data.worker) ? data.halfDone : undefined;
}

/** Where a file lies on this machine. No text leads out of the app's folders, and links aren't followed. */
export function findPlace(data: DataFolder, path: FilePath): string {
  const [, top = '', ...names] = (path.startsWith('/') ? path : `/storage/${path}`).split('/');
  let place = findTop(data, top, names);
  if (!place || path.includes('\0')) throw outside();
  for (const name of names.filter(Boolean)) {
    const parent = place;
    place = join(parent, name);
    // On Windows "\" parts names as well.
    const isInside = dirname(place) === parent;
    if (!isInside || lstatSync(place, { throwIfNoEntry: false })?.isSymbolicLink()) throw outside();
  }
  return place;
}

function outside(): Error {
  return failure(400, 'This is no place in the app’s folders.');
}

/** The same for what will be changed: there an empty name would stand for everything in the folder around it. */
export function findPlaceToChange(data: DataFolder, path: FilePath): string {
  const place = findPlace(data, path);
  if (place === data.files || place === data.media || /\/(\/|$)/.test(path)) {
    throw failure(400, 'A file or folder needs a name.');
  }
  return place;
}
