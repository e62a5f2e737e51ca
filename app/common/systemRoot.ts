import { getSessionStorageValue, setSessionStorageValue } from './webStorage';

/** Where the app's private folder lies; known before a screen's own code runs. Ends with a slash. */
export function getSystemRootPath(): string {
  return getSessionStorageValue('ROOT_PATH');
}

export function setSystemRootPath(path: string): void {
  setSessionStorageValue('ROOT_PATH', path);
}

/** Where packs are downloaded from; known as early. Ends with a slash. */
export function getResourceServer(): string {
  return getSessionStorageValue('R_SITE_BASE_URL');
}

export function setResourceServer(address: string): void {
  setSessionStorageValue('R_SITE_BASE_URL', address);
}
