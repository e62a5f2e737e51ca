import { handwritingFolder } from '../../common/model/names';
import { retrieveFileName } from '../../common/model/paths';
import { cdataSection, xmlText } from '../../common/model/xml';
import { files } from '../../common/plugins/files';

async function filesIn(folder: string): Promise<string[]> {
  const found = (await files.listFolder(folder)) ?? [];
  return found.filter(({ isFolder }) => !isFolder).map(({ name }) => `${folder}/${name}`);
}

/**
 * Removes what an earlier editor has left in a saved design's folder for its Undo: files that the document doesn't name.
 * They are looked up before it is read, so that what is saved meanwhile stays.
 */
export async function clearLeftovers(path: string): Promise<void> {
  const folder = path.slice(0, path.lastIndexOf('/'));
  const found = await Promise.all([folder, `${folder}/${handwritingFolder}`].map(filesIn));
  const document = await files.readText(path);
  const isNamed = (name: string) =>
    [xmlText(name), cdataSection(name).slice('<![CDATA['.length, -']]>'.length)].some((written) =>
      document.includes(written),
    );
  const isNeeded = (name: string) =>
    name.startsWith(retrieveFileName(path)) ||
    isNamed(name) ||
    // Beside a handwriting lies the picture that it was made from.
    isNamed(`/${name.replace('.png', '')}_KALIM`);
  const left = found.flat().filter((file) => !isNeeded(retrieveFileName(file)));
  await Promise.all(left.map((file) => files.remove(file)));
}
