import { failureText } from '../../../app/common/model/failureText';
import type { GalleryItem } from '../../contract/gallery';
import { type Medium, mediaFolder, type StoredPicture, thumbnailPath } from '../../contract/media';
import { callHost } from '../host';
import { showToast } from '../toast';

/** A medium as the app takes it; `unit` says how many milliseconds one of its lengths counts. */
export function galleryItem(medium: Medium, unit: number): GalleryItem {
  const { id, name, kind, width, height, duration } = medium;
  return {
    uniqueId: `medium${id}`,
    actualPath: mediaFolder + name,
    thumbPath: kind === 'audio' ? '' : thumbnailPath(name),
    imgPath: '',
    fileType: kind,
    fileName: name,
    width,
    height,
    duration: duration / unit,
    imgPathWidth: 0,
    imgPathHeight: 0,
  };
}

/** The item with the picture that the app works with. */
export const withCopy = (item: GalleryItem, { path, width, height }: StoredPicture): GalleryItem => ({
  ...item,
  imgPath: path,
  imgPathWidth: width,
  imgPathHeight: height,
});

/** Has working copies made side by side. The user hears of an item that has none, and the others go on without it. */
export async function copyItems(items: GalleryItem[]): Promise<GalleryItem[]> {
  const copies = await Promise.allSettled(
    items.map(async (item) =>
      withCopy(item, await callHost('copyMedium', item.actualPath.slice(mediaFolder.length))),
    ),
  );
  const made = copies.flatMap((copy) => (copy.status === 'fulfilled' ? copy.value : []));
  const failed = copies.find((copy) => copy.status === 'rejected');
  if (failed) showToast(failureText(failed.reason));
  if (failed && made.length === 0) throw failed.reason;
  return made;
}
