import { mAdclipManager } from '../../../app/common/plugins/adclipManager';
import type { GalleryItem } from '../../contract/gallery';
import { copyItems } from '../gallery/items';
import { analyse } from './analyse';
import { encodeClip, workerCount } from './encode';
import { type Film, filmOf } from './film';
import { answersOf, cropJob, inputOf } from './testClip';
import { frameRate } from './timeline';

async function timeOf(work: () => Promise<unknown>): Promise<number> {
  const start = performance.now();
  await work();
  return performance.now() - start;
}

/** How long it takes until photos that are new can be seen as a clip: their copies, the proposal, the crops. */
export const measureProposal = (photos: string[]): Promise<number> =>
  timeOf(async () => {
    await copyItems(photos.map((actualPath) => ({ actualPath }) as GalleryItem));
    await answersOf(mAdclipManager.startADClip, inputOf(0, photos));
    const filesToCropArrs = photos.map((photo, index) => cropJob(photo, index, [0, 375, 4000, 2250]));
    await answersOf(mAdclipManager.adClipImageCrop, { filesToCropArrs });
  });

/** As many encoders as a clip takes, which get pictures that were taken beforehand. */
async function encodersAlone(film: Film): Promise<number> {
  const count = workerCount();
  const length = Math.round((film.seconds * frameRate) / count);
  const workers = Array.from(
    { length: count },
    () => new Worker(new URL('./testEncoder.worker.ts', import.meta.url), { type: 'module' }),
  );
  const all = (order: (index: number) => unknown) =>
    Promise.all(
      workers.map((worker, index) => {
        worker.postMessage(order(index));
        return new Promise((resolve, reject) =>
          Object.assign(worker, { onmessage: resolve, onerror: reject }),
        );
      }),
    );
  await all((index) => ({ film, from: index * length, to: (index + 1) * length }));
  const time = await timeOf(() => all(() => 'go'));
  for (const worker of workers) worker.terminate();
  return time;
}

/** How long a clip takes, and the encoding alone, in milliseconds; its length in seconds. */
export async function measureFilm(photos: string[]) {
  const { proposal, slots } = await analyse(inputOf(0, photos), 'speed', () => undefined);
  const film = await filmOf(proposal, slots, new Map());
  const talk = { signal: new AbortController().signal, tell: () => undefined };
  const alone = await encodersAlone(film);
  return { alone, whole: await timeOf(() => encodeClip(film, talk)), seconds: film.seconds };
}
