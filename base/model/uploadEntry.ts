import { retrieveFileName } from './paths';

/** A file that displays get, as an entry of the lists of what is sent says it. */
export interface UploadPlace {
  kind: string;
  id: string;
  path: string;
  /** what it is called on the display */
  name: string;
}

/** Reads an entry. Its fields are parted by "|"; where the path itself holds one, a name follows it. */
export function readUploadEntry(entry: string): UploadPlace {
  const [kind = '', id = '', ...rest] = entry.split('|');
  const named = rest.length > 1 ? rest.pop() : undefined;
  const path = rest.join('|');
  return { kind, id, path, name: named ?? retrieveFileName(path) };
}
