/*
 * What the app's phone and a display say to each other over the local network; display/README.md tells it in words.
 */

/** Displays announce themselves by DNS-SD as `_lumenfold._tcp`, with their `address`, and `secure` as 1 or 0. */
export const serviceType = 'lumenfold';

/** All displays listen here, so that an address alone names one. */
export const displayPort = 8430;

/** Every file that is sent is followed by its SHA-256, so many bytes. */
export const digestLength = 32;

/** Carries the PIN of a display that wants one; such a display speaks HTTPS only. */
export const pinHeader = 'x-display-pin';

/** `GET /facts` */
export interface DisplayFacts {
  name: string;
  /** the model's code, like "0x05" */
  model: string;
  macAddress: string;
  needsPin: boolean;
  isLocked: boolean;
  storage: 'internal' | 'usb' | 'sdcard';
  /** bytes; -1 when the storage isn't connected */
  totalSpace: number;
  freeSpace: number;
  /** empty when the display needs a newer one */
  firmware: string;
}

/** One file of `POST /transfer`; the bytes follow with `PUT /transfer/<its position>`. */
export interface TransferFile {
  /** "Schedules" or "Contents" */
  kind: string;
  /** which schedule or design it belongs to */
  id: string;
  name: string;
  size: number;
}

/** What a display answers when it refuses. */
export interface DisplayRefusal {
  /** one of the codes that displays report, such as `WRONG_PIN_CODE` */
  failure: string;
}
