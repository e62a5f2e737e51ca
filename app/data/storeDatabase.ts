import type { SqlValue, Statement } from '../../phone/contract/databases';
import { getActiveStoreId, setActiveStore } from '../common/activeStore';
import { decodeData, encodeData } from '../common/model/encodings';
import type { StoreContent, StoreRecord } from '../common/model/storeRecord';
import { transaction } from '../common/plugins/databases';
import { getObj, setObj } from '../common/stores';

const createTable: Statement = {
  sql: `CREATE TABLE IF NOT EXISTS tbl_Stores (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    StoreName VARCHAR(100),
    StoreLogo VARCHAR(350),
    StoreOpenDay VARCHAR(200),
    StoreOpenTime VARCHAR(200),
    isOpenFullDay VARCHAR(50),
    TimeStamp VARCHAR(50))`,
  values: [],
};

const selectAll: Statement = {
  sql: 'SELECT id, StoreName, StoreLogo, StoreOpenDay, StoreOpenTime, isOpenFullDay FROM tbl_Stores ORDER BY id',
  values: [],
};

/** Changes the table and mirrors it, both in the one transaction. */
async function change(sql?: string, ...values: SqlValue[]): Promise<void> {
  const changes = sql ? [{ sql, values }] : [];
  const results = await transaction('StoreDB', [createTable, ...changes, selectAll]);
  const rows = (results.at(-1)?.rows ?? []) as unknown as StoreRecord[];
  const stores = rows.map((row) => ({ ...row, StoreName: decodeData(row.StoreName) }));
  // The active store is found by its name, which may have changed. Without one it is the first.
  const isAlone = stores.length === 1 || getActiveStoreId() === '';
  const active = isAlone ? stores[0] : stores.find(({ id }) => String(id) === getActiveStoreId());
  if (active) setActiveStore(active.StoreName, active.id);
  setObj(sessionStorage, 'STORE_INFO', { myStoreInfoArrs: stores });
}

/** The user's stores, the oldest first. */
export function savedStores(): StoreRecord[] {
  return getObj<{ myStoreInfoArrs: StoreRecord[] }>(sessionStorage, 'STORE_INFO')?.myStoreInfoArrs ?? [];
}

/** Reads the stores anew. */
export function getStoreInfo(): Promise<void> {
  return change();
}

export function insertStoreInfo(store: StoreContent): Promise<void> {
  return change(
    `INSERT INTO tbl_Stores (StoreName, StoreLogo, StoreOpenDay, StoreOpenTime, isOpenFullDay, TimeStamp)
      VALUES (?, 'storeLogo', ?, ?, ?, ?)`,
    encodeData(store.StoreName),
    store.StoreOpenDay,
    store.StoreOpenTime,
    store.isOpenFullDay,
    String(Date.now()),
  );
}

export function updateStoreFromDB(id: number, store: StoreContent): Promise<void> {
  return change(
    'UPDATE tbl_Stores SET StoreName = ?, StoreOpenDay = ?, StoreOpenTime = ?, isOpenFullDay = ? WHERE id = ?',
    encodeData(store.StoreName),
    store.StoreOpenDay,
    store.StoreOpenTime,
    store.isOpenFullDay,
    id,
  );
}

export function deleteStoreFromDBWithStoreId(id: number): Promise<void> {
  return change('DELETE FROM tbl_Stores WHERE id = ?', id);
}
