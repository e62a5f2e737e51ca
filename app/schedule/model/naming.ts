import { takenName } from '../../../base/model/names';
import { numbered } from '../../../base/model/numberedNames';

/**
 * The name for one more playlist of a schedule, and its playlist counter after that. The numbers of deleted playlists
 * are used again once the counter shows that there are some.
 */
export function freePlaylistName(
  label: string,
  taken: string[],
  counter: number,
): { name: string; counter: number } {
  const count = taken.length + 1;
  // The label ends in blanks of its own.
  const nameOf = (number: number) => numbered(label, number, '');
  let number = counter > count || takenName(taken, nameOf(count)) ? 1 : count;
  while (takenName(taken, nameOf(number))) number++;
  return { name: nameOf(number), counter: Math.max(counter, count + 1) };
}

/** Names become folders: one that is empty or leads to another folder is none. */
export function isFolderName(name: string): boolean {
  return !/^[.\s]*$|[\\/]/.test(name);
}
