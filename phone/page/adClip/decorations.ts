import type { FilePath } from '../../contract/files';
import { mediaFolder } from '../../contract/media';
import { callHost, writeFile } from '../host';
import { drawArt } from './art';
import { type DrawnScene, drawDecoration, type Picture } from './draw';
import { clipFile } from './folder';
import { loadPhoto, resized, type Source } from './sources';
import type { Scene, Timeline } from './timeline';

/** Stands for photos that a decoration leaves free. */
const nothing = new OffscreenCanvas(1, 1);

/** The canvas is no larger than a screen: there the picture with which screens work is enough. */
async function loadCopy(photo: Source): Promise<Picture> {
  const { path, width, height } = await callHost('copyMedium', photo.path.slice(mediaFolder.length));
  return loadPhoto({ ...resized(photo, width, height), path });
}

async function withPictures(scene: Scene<Source>, isPhotoSeen: boolean): Promise<DrawnScene> {
  const { media, parts = [], ...rest } = scene;
  const pictures = parts.map(async (part) => ({ ...part, picture: await drawArt(part.art) }));
  return {
    ...rest,
    ...(media && { media: isPhotoSeen ? await loadCopy(media) : { ...media, picture: nothing } }),
    parts: await Promise.all(pictures),
    layers: [],
  };
}

/** A card shows the photo before it, a pane its own, and that of a video its still. */
const showsPhoto = ({ pane, media }: Scene<Source>) => Boolean(pane) || !media || Boolean(media.seconds);

async function draw(clip: Timeline<Source>, index: number): Promise<Blob> {
  const scenes: DrawnScene[] = [];
  const wanted = clip.scenes[index] as Scene<Source>;
  for (const scene of wanted.media ? [wanted] : clip.scenes.slice(index - 1, index + 1))
    scenes[scene.index] = await withPictures(scene, showsPhoto(wanted));
  const sheet = new OffscreenCanvas(1920, 1080);
  drawDecoration(sheet.getContext('2d') as OffscreenCanvasRenderingContext2D, { ...clip, scenes }, index);
  // Where a browser writes no WebP, it writes PNG.
  return sheet.convertToBlob({ type: 'image/webp', quality: 0.9 });
}

/**
 * Draws what the theme lays over each scene, and answers the files: no path where nothing does. The sign in the list of
 * scenes is found by what a name begins with.
 */
export async function drawDecorations(
  clip: Timeline<Source>,
  series: string,
  tell: () => void,
): Promise<FilePath[]> {
  /** Scenes that look alike share a file, unless a photo is seen in it. */
  const made = new Map<string, Promise<FilePath>>();
  const paths = clip.scenes.map(async (scene) => {
    const { index, icon = 'opening', ground, window, pane, parts, media } = scene;
    if (!window && !pane && !parts && !media?.seconds) return '';
    const look = showsPhoto(scene) ? String(index) : JSON.stringify([icon, ground, window, parts]);
    const path =
      made.get(look) ??
      draw(clip, index).then(async (picture) => {
        const ending = picture.type.replace('image/', '');
        const path = await clipFile(`${icon}-${series}-${index}.${ending}`);
        await writeFile(path, picture);
        return path;
      });
    made.set(look, path);
    return path.finally(tell);
  });
  return Promise.all(paths);
}

/** Draws a decoration again, in its own file, if a photo is seen in it. */
export async function redraw(clip: Timeline<Source>, index: number, path: FilePath): Promise<void> {
  if (showsPhoto(clip.scenes[index] as Scene<Source>)) await writeFile(path, await draw(clip, index));
}
