import { contentsRootOf, QKN_MODEL } from '../../base/model/playerTypes';
import { mirroredTable, statement } from '../common/mirroredTable';
import { transaction } from '../common/plugins/databases';

/*
 * No screen uses this table: a week's playlists are files (`schedule/playlistFiles.ts`).
 */

/** A playlist, as the session list "PLAYLIST_INFO" holds it. */
export interface SavedPlaylist {
  playlistId: number;
  playlistName: string;
  playlistFilePath: string;
  /** ms since the epoch */
  timeStamp: string;
}

const { rows, change } = mirroredTable<SavedPlaylist>({
  database: 'PlaylistDB',
  create: `CREATE TABLE IF NOT EXISTS playlist_Info (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    PlaylistName VARCHAR(100),
    PlaylistFilePath VARCHAR(350),
    TimeStamp VARCHAR(50))`,
  select: `SELECT id AS playlistId, PlaylistName AS playlistName, PlaylistFilePath AS playlistFilePath,
    TimeStamp AS timeStamp FROM playlist_Info ORDER BY id DESC`,
  key: 'PLAYLIST_INFO',
  list: 'myPlayListInfoArrs',
});

const insert = (name: string, filePath: string, timeStamp: string) =>
  statement(
    'INSERT INTO playlist_Info (PlaylistName, PlaylistFilePath, TimeStamp) VALUES (?, ?, ?)',
    name,
    filePath,
    timeStamp,
  );

/** The playlists, the newest first. */
export const savedPlaylists = rows;

/** Reads the playlists anew. */
export const getPlaylistInfo = () => change();

export function insertPlaylistInfo(name: string, filePath: string): Promise<void> {
  return change(insert(name, filePath, String(Date.now())));
}

export function updatePlaylistFromDB(name: string, filePath: string): Promise<void> {
  return change(
    statement('UPDATE playlist_Info SET PlaylistFilePath = ? WHERE PlaylistName = ?', filePath, name),
  );
}

/** Drops the table. The session still lists the playlists, so that `copyPlayListData` can bring them back. */
export async function dropPlaylistTableForcely(): Promise<void> {
  await transaction('PlaylistDB', [statement('DROP TABLE IF EXISTS playlist_Info')]);
}

/** Enters the playlists that the session lists; their files now lie in the folder of a model type. */
export function copyPlayListData(): Promise<void> {
  const folder = contentsRootOf(QKN_MODEL);
  // The oldest first, to keep their order.
  const playlists = savedPlaylists().reverse();
  return change(
    ...playlists.map(({ playlistName, playlistFilePath, timeStamp }) => {
      const start = Math.max(playlistFilePath.indexOf('MyPlayList'), 0);
      return insert(playlistName, `${folder}/${playlistFilePath.slice(start)}`, timeStamp);
    }),
  );
}
