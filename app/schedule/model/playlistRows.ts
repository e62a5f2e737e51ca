import { convertToDblDigit } from '../../../base/model/numbers';
import type { TextKey } from '../../../base/model/textKeys';
import type { Array_CustomContent } from '../../data/model/records';

/** An item of the playlist that is being edited. Its place and time count once the user is done. */
export interface PlaylistRow {
  item: Array_CustomContent;
  /** seconds; 0 stands for the design's own */
  duration: number;
}

export const mostPlaylists = 30;
export const mostItems = 99;

const shortest = 5;
/** the most that minutes and seconds in two digits can say */
const longest = 59 * 60 + 59;

export const rowsOf = (items: Array_CustomContent[]): PlaylistRow[] =>
  items.map((item) => ({ item, duration: item.Duration }));

/** The rows of items that were dropped. */
export const droppedRows = (items: Array_CustomContent[]): PlaylistRow[] =>
  items.map((item) => ({ item, duration: Math.min(item.Duration, longest) }));

/** The playlist as its rows say; `lengthOf` answers the seconds that a design plays by itself. */
export function itemsOfRows(
  rows: PlaylistRow[],
  lengthOf: (templateId: number) => number,
): Array_CustomContent[] {
  return rows.map(({ item, duration }) => ({ ...item, Duration: duration || lengthOf(item.TemplateId) }));
}

/** Why so many more items can't come into a playlist. */
export function refuseItems(present: number, added: number): TextKey<'Schedule'> | undefined {
  if (added === 0) return 'PDX_SID_PLAYLIST_IS_EMPTY';
  return present + added > mostItems ? 'PDX_SID_MIX_ADD_UP_TEMPLATES_PLAYLIST' : undefined;
}

export function calDefaultDurationMin(seconds: number): string {
  return convertToDblDigit(seconds / 60);
}

export function calDefaultDurationSec(seconds: number): string {
  return convertToDblDigit(seconds % 60);
}

/** The seconds of a time that was picked, like "00:45". */
export function pickedDuration(time: string): number {
  const [minutes = 0, seconds = 0] = time.split(':').map(Number);
  return Math.max(minutes * 60 + seconds, shortest);
}

/** Gives a row another place. */
export function moveRow(rows: PlaylistRow[], from: number, to: number): void {
  rows.splice(to, 0, ...rows.splice(from, 1));
}
