import { WI_FI_TURNED_OFF } from '../contract/codes';
import { TaskError } from './taskTalk';

/** The phone's Wi-Fi, over which alone displays are reached. */
export interface Wifi {
  on: boolean;
  /** ends what speaks with displays once it is switched off */
  off: AbortController;
}

export const newWifi = (): Wifi => ({ on: true, off: new AbortController() });

export function setWifi(wifi: Wifi, on: boolean): void {
  wifi.on = on;
  if (!on) wifi.off.abort(new TaskError(WI_FI_TURNED_OFF, 'The Wi-Fi is off.'));
  else if (wifi.off.signal.aborted) wifi.off = new AbortController();
}
