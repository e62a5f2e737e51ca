import type { Size } from '../../base/model/geometry';
import { fileAddress } from '../../base/model/paths';

/** Loads a picture; answers the size in which a page shows it: turned ones as they are seen. */
export async function sizeOfPicture(path: string): Promise<Size> {
  const picture = new Image();
  picture.src = fileAddress(path);
  await picture.decode();
  return { w: picture.naturalWidth, h: picture.naturalHeight };
}
