import type { Entry } from '../../../phone/contract/databases';
import type { FilePath, FolderEntry, Replacement } from '../../../phone/contract/files';
import { plainQuestion } from './call';

/** The phone's file system. Writes have ended when the file is on disk, removals when it is gone. */
export const files = {
  makeFolder: plainQuestion<[path: FilePath]>('Files', 'makeFolder'),
  /** Answers null when there is no such folder. */
  listFolder: plainQuestion<[path: FilePath], FolderEntry[] | null>('Files', 'listFolder'),
  exists: plainQuestion<[path: FilePath], boolean>('Files', 'exists'),
  /** Tells what has a name, in whatever letters, from all that gets it later; empty while the name is free. */
  idOf: plainQuestion<[path: FilePath], string>('Files', 'idOf'),
  copy: plainQuestion<[from: FilePath, to: FilePath]>('Files', 'copy'),
  move: plainQuestion<[from: FilePath, to: FilePath]>('Files', 'move'),
  /** Answers a free place for what isn't finished yet. */
  newAside: plainQuestion<[], FilePath>('Files', 'newAside'),
  /** Brings several to their places, also taken ones, and enters them: all of it or nothing. */
  replaceAll: plainQuestion<[replacements: Replacement[], entry: Entry]>('Files', 'replaceAll'),
  remove: plainQuestion<[path: FilePath]>('Files', 'remove'),
  readText: plainQuestion<[path: FilePath], string>('Files', 'readText'),
  readBytes: plainQuestion<[path: FilePath], Blob>('Files', 'readBytes'),
  write: plainQuestion<[path: FilePath, content: string | Blob]>('Files', 'write'),
};
