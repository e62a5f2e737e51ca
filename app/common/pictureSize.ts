import type { Size } from '../../base/model/geometry';
import { fileAddress } from '../../base/model/paths';

/** The size in which a page shows a picture: turned ones as they are seen. */
export async function sizeOfPicture(path: string): Promise<Size> {
  const picture = new Image();
  picture.src = fileAddress(path);
  await picture.decode();
  return { w: picture.naturalWidth, h: picture.naturalHeight };
}
