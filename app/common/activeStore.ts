import { getLocalStorageValue, getObj, setLocalStorageValue } from './stores';

/** A store, as the session list "STORE_INFO" holds it; the last three have an entry for each weekday, joined by "||". */
export interface StoreRecord {
  id: number;
  StoreName: string;
  StoreLogo: string;
  StoreOpenDay: string;
  StoreOpenTime: string;
  isOpenFullDay: string;
}

export function setActiveStore(storeName: string, id: number): void {
  setLocalStorageValue('active_store', storeName);
  setLocalStorageValue('active_store_id', id);
}

export function getActiveStoreName(): string {
  return getLocalStorageValue('active_store');
}

export function getActiveStoreId(): string {
  return getLocalStorageValue('active_store_id');
}

export function getActiveStoreInfo(): StoreRecord | undefined {
  const stores = getObj<{ myStoreInfoArrs: StoreRecord[] }>(sessionStorage, 'STORE_INFO')?.myStoreInfoArrs;
  return stores?.find((store) => store.StoreName === getActiveStoreName());
}
