import { mkdir, readdir } from 'node:fs/promises';
import { basename, dirname, join } from 'node:path';
import { fitPicture } from '../mediaPictures';

const longestSide = 480;

/** Backgrounds also lie there small, beside the large ones: a menu of thirty large pictures keeps a phone busy. */
export const thumbnailsOf = (place: string) =>
  basename(place) === 'actual' ? join(dirname(place), 'thumb') : undefined;

export async function makeThumbnails(pictures: string, folder: string, signal: AbortSignal): Promise<void> {
  await mkdir(folder);
  for (const name of await readdir(pictures)) {
    signal.throwIfAborted();
    const small = await fitPicture(join(pictures, name), longestSide);
    await small.toFile(join(folder, name));
  }
}
