import type { StoreRecord } from '../../base/model/storeRecord';
import { getLocalStorageValue, getObj, setLocalStorageValue } from './webStorage';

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
