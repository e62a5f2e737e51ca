import type { DisplayRecord } from '../../phone/contract/displays';
import { logError } from '../common/logger';
import { getUnSupportedPlayerType } from '../common/playerType';
import { mNetworkManager } from '../common/plugins/networkManager';
import { type DisplayList, newRow } from './displayList';
import { type Device, deviceOf } from './model/device';
import { STATE_UNSUPPORTED } from './model/displayStates';
import { getDeviceInfo, storedDevices, updateAfterSearch } from './storedDisplays';

/** Searches anew; until then the list is empty. A search whose list was left or is filled anew is forgotten. */
export async function refreshList(list: DisplayList): Promise<void> {
  const filling = ++list.filling;
  const isWanted = () => filling === list.filling && !list.isLeft;
  Object.assign(list, { rows: [], isSearching: true, checked: undefined });
  list.draw();
  const records = await search();
  if (!isWanted()) return;
  const others = await note(list, records);
  if (isWanted()) fill(list, others);
}

/** Displays whose addresses were typed needn't announce themselves. */
async function search(): Promise<DisplayRecord[]> {
  const typed = storedDevices().map(({ DeviceIP }) => DeviceIP);
  return mNetworkManager.startAutoDiscService(typed.join()).catch(() => []);
}

/**
 * Notes what the stored displays have told of themselves, and answers the others that can be used. When nobody has
 * answered, what is known of the stored ones stays.
 */
async function note({ activeType }: DisplayList, records: DisplayRecord[]): Promise<Device[]> {
  const devices = records.map((record) => deviceOf(record, activeType, getUnSupportedPlayerType()));
  const addresses = new Set(storedDevices().map(({ DeviceIP }) => DeviceIP));
  const isStored = ({ DeviceIP }: Device) => addresses.has(DeviceIP);
  const noting = devices.length > 0 ? updateAfterSearch(devices.filter(isStored)) : getDeviceInfo();
  await noting.catch((error: Error) => logError(error.message, 'note'));
  return devices.filter((device) => !isStored(device) && Number(device.DeviceState) !== STATE_UNSUPPORTED);
}

/** Shows the displays whose addresses were typed, the oldest first, and then the others that were found. */
function fill(list: DisplayList, found: Device[]): void {
  list.lastNumber = -1;
  const others = found.map((device) => newRow(list, device, false));
  const stored = storedDevices().map((device) => newRow(list, device, true));
  Object.assign(list, { rows: [...stored.reverse(), ...others], isSearching: false, checked: undefined });
  list.draw();
}

/** What becomes of the search or of the Wi-Fi doesn't concern a list that the user has left. */
export function leaveList(list: DisplayList): void {
  list.isLeft = true;
  mNetworkManager.stopAutoDiscSrvc().catch((error: Error) => logError(error.message, 'leaveList'));
}
