/**
 * The two key-value stores: the persistent one keeps its values across launches, the session's one while the
 * app runs. Both hold texts.
 */
export function setLocalStorageValue(key: string, value: unknown): void {
  localStorage.setItem(key, String(value));
}

export function getLocalStorageValue(key: string): string {
  return localStorage.getItem(key) ?? '';
}

export function setSessionStorageValue(key: string, value: unknown): void {
  sessionStorage.setItem(key, String(value));
}

/** A value that was missing when it was stored is missing again. */
export function getSessionStorageValue(key: string): string {
  const value = sessionStorage.getItem(key);
  return value === null || value === 'null' || value === 'undefined' ? '' : value;
}

export function setObj(store: Storage, key: string, value: unknown): void {
  store.setItem(key, JSON.stringify(value));
}

/** What `setObj` stored, or null. */
export function getObj<Value>(store: Storage, key: string): Value | null {
  const stored = store.getItem(key);
  return stored ? (JSON.parse(stored) as Value) : null;
}
