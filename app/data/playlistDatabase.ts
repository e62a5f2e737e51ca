import type { SqlValue, Statement } from '../../phone/contract/databases';
import { contentsRootOf, QKN_MODEL } from '../common/model/playerTypes';
import { transaction } from '../common/plugins/databases';
import { getObj, setObj } from '../common/stores';

/** A playlist, as the session list "PLAYLIST_INFO" holds it. */
export interface SavedPlaylist {
  playlistId: number;
  playlistName: string;
  playlistFilePath: string;
  /** ms since the epoch */
  timeStamp: string;
}

const createTable: Statement = {
  sql: `CREATE TABLE IF NOT EXISTS playlist_Info (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    PlaylistName VARCHAR(100),
    PlaylistFilePath VARCHAR(350),
    TimeStamp VARCHAR(50))`,
  values: [],
};

const selectAll: Statement = {
  sql: `SELECT id AS playlistId, PlaylistName AS playlistName, PlaylistFilePath AS playlistFilePath,
    TimeStamp AS timeStamp FROM playlist_Info ORDER BY id DESC`,
  values: [],
};

/** Changes the table and mirrors it, both in the one transaction. */
async function change(...changes: Statement[]): Promise<void> {
  const results = await transaction('PlaylistDB', [createTable, ...changes, selectAll]);
  setObj(sessionStorage, 'PLAYLIST_INFO', { myPlayListInfoArrs: results.at(-1)?.rows ?? [] });
}

const insert = (...values: SqlValue[]): Statement => ({
  sql: 'INSERT INTO playlist_Info (PlaylistName, PlaylistFilePath, TimeStamp) VALUES (?, ?, ?)',
  values,
});

/** The playlists, the newest first. */
export function savedPlaylists(): SavedPlaylist[] {
  return (
    getObj<{ myPlayListInfoArrs: SavedPlaylist[] }>(sessionStorage, 'PLAYLIST_INFO')?.myPlayListInfoArrs ?? []
  );
}

/** Reads the playlists anew. */
export function getPlaylistInfo(): Promise<void> {
  return change();
}

export function insertPlaylistInfo(name: string, filePath: string): Promise<void> {
  return change(insert(name, filePath, String(Date.now())));
}

export function updatePlaylistFromDB(name: string, filePath: string): Promise<void> {
  return change({
    sql: 'UPDATE playlist_Info SET PlaylistFilePath = ? WHERE PlaylistName = ?',
    values: [filePath, name],
  });
}

/** Drops the table. The session still lists the playlists, so that `copyPlayListData` can bring them back. */
export async function dropPlaylistTableForcely(): Promise<void> {
  await transaction('PlaylistDB', [{ sql: 'DROP TABLE IF EXISTS playlist_Info', values: [] }]);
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
