import { text } from '../../../base/model/texts';
import { INTERNAL, SDCARD, USB } from '../../../phone/contract/codes';

export function formatBytes(bytes: number): string {
  if (bytes < 1024) return `${bytes} Bytes`;
  if (bytes < 1024 ** 2) return `${(bytes / 1024).toFixed(1)} KB`;
  if (bytes < 1024 ** 3) return `${(bytes / 1024 ** 2).toFixed(1)} MB`;
  return `${(bytes / 1024 ** 3).toFixed(1)} GB`;
}

export function getStorageType(code: number): string | undefined {
  if (code === INTERNAL) return text('Send', 'PDX_SID_INTERNAL');
  return code === USB || code === SDCARD ? text('Send', 'PDX_SID_EXTERNAL') : undefined;
}
