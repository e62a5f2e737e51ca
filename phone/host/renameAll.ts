import { existsSync, renameSync, rmSync } from 'node:fs';
import { readFile, rm } from 'node:fs/promises';
import { dirname, join, relative } from 'node:path';
import { type DataFolder, newAside } from './dataFolder';
import { flushFolder, makeFolders } from './disk';
import { renameToFree, writeWhole } from './wholeFiles';

type Rename = [from: string, to: string];

/** A note of what is being renamed lies with all that is half done, until it is finished. */
const noteEnding = '.renames';
export const isNote = (name: string) => name.endsWith(noteEnding);

/** Takes back those of the renames that were done. */
function undo(renames: Rename[]): void {
  for (const [from, to] of renames.toReversed()) {
    if (existsSync(to) && !existsSync(from)) renameSync(to, from);
  }
}

/** Takes back what a killed program was doing. */
export async function undoNoted(data: DataFolder, note: string): Promise<void> {
  const noted: Rename[] = JSON.parse(await readFile(note, 'utf8'));
  undo(noted.map(([from, to]) => [join(data.halfDone, from), join(data.halfDone, to)]));
}

/**
 * Renames several files and folders, one after another, and then enters them: all of it or, even when the program is
 * killed, nothing. What isn't there is left out.
 */
export async function renameAll(
  data: DataFolder,
  wanted: Rename[],
  enter: () => void = () => {},
): Promise<void> {
  const renames = wanted.filter(([from]) => existsSync(from));
  const folders = new Set(renames.map(([, to]) => dirname(to)));
  for (const folder of folders) await makeFolders(folder);
  // The data folder may have moved when the note is read.
  const noted = renames.map((places) => places.map((place) => relative(data.halfDone, place)));
  const note = newAside(data) + noteEnding;
  const done: Rename[] = [];
  try {
    await writeWhole(data, note, JSON.stringify(noted));
    // In one go: nobody sees a part of it.
    for (const rename of renames) {
      renameToFree(...rename);
      done.push(rename);
    }
    for (const folder of folders) await flushFolder(folder);
    enter();
    rmSync(note);
  } catch (error) {
    undo(done);
    throw error;
  } finally {
    await rm(note, { force: true });
    await flushFolder(data.halfDone);
  }
}
