import { chooseFiles } from './chooseFiles';
import { addFiles } from './gallery/add';

/** Takes a photo or a video with the device's own camera; it comes first in the gallery. */
export async function record(kind: 'image' | 'video'): Promise<void> {
  await addFiles(await chooseFiles({ accept: `${kind}/*`, capture: 'environment' }));
}
