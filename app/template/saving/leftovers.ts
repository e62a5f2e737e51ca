import { handwritingFolder } from '../../common/model/names';
import { retrieveFileName } from '../../common/model/paths';
import type { ModelType } from '../../common/model/playerTypes';
import { files } from '../../common/plugins/files';
import { readContentOf } from './documents';

/**
 * Removes what an earlier editor has left in a saved design's folder for its Undo: files that the document doesn't name.
 * Beside each handwriting lies the picture that it was made from.
 */
export async function clearLeftovers(path: string, modelType: ModelType): Promise<void> {
  const folder = path.slice(0, path.lastIndexOf('/'));
  const named = JSON.stringify(await readContentOf(path, modelType));
  const isNamed = (name: string) => named.includes(JSON.stringify(name).slice(1, -1));
  const clear = async (place: string, isNeeded: (name: string) => boolean) => {
    const found = (await files.listFolder(place)) ?? [];
    const left = found.filter(({ name, isFolder }) => !isFolder && !isNeeded(name));
    await Promise.all(left.map(({ name }) => files.remove(`${place}/${name}`)));
  };
  await clear(folder, (name) => name.startsWith(retrieveFileName(path)) || isNamed(name));
  await clear(
    `${folder}/${handwritingFolder}`,
    (name) => isNamed(name) || isNamed(`/${name.replace('.png', '')}_KALIM`),
  );
}
