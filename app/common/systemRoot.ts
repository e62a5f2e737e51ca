import { getSessionStorageValue, setSessionStorageValue } from './stores';

/** Where the app's private folder lies; known before a screen's own code runs. Ends with a slash. */
export function getSystemRootPath(): string {
  return getSessionStorageValue('ROOT_PATH');
}

export function setSystemRootPath(path: string): void {
  setSessionStorageValue('ROOT_PATH', path);
}
