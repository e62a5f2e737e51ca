import { type ModelType, playerTypes } from '../common/model/playerTypes';
import { files } from '../common/plugins/files';
import { getSystemRootPath } from '../common/systemRoot';

/** The copy of a design that displays of one model type get. */
export interface UploadCopy {
  /** The design as it was handed over: "Contents", the id of its file and the path of its document, joined by "|". */
  design: string;
  /** where the copy is written, below the root; ends with a slash */
  folder: string;
  playerType: ModelType;
  /** the model type that the design was made for: the lowest that gets a copy */
  activeType: ModelType;
}

/**
 * A file that a display gets: a kind, an id and a path, joined by "|", sometimes followed by the name that the file gets
 * there.
 */
export type UploadEntry = string;

/**
 * Writes a copy and answers all that a display needs to play it, the copy included. Fails when the design or a file of it
 * can't be read, or the copy can't be written.
 */
export async function writeUploadCopy({ design, folder, playerType }: UploadCopy): Promise<UploadEntry[]> {
  const [kind, id, path = ''] = design.split('|');
  const entry = (file: string): UploadEntry => [kind, id, file].join('|');
  const place = path.slice(0, path.lastIndexOf('/'));
  const name = path.slice(place.length + 1);
  const copy = `${folder}${name.replace(/\.LFD$/, '')}${playerTypes[playerType]?.fileSuffix}.LFD`;
  await files.write(copy, await files.readBytes(path));
  const media = ((await files.listFolder(place)) ?? []).filter(
    (file) => !file.isFolder && !file.name.startsWith(name),
  );
  return [
    entry(`${path}.PNG`),
    entry(getSystemRootPath() + copy),
    ...media.map((file) => entry(`${place}/${file.name}`)),
  ];
}
