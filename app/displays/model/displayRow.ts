import { fillPlaceholder, text } from '../../../base/model/texts';
import type { Device } from './device';
import {
  STATE_FAIL_CONNECTION,
  STATE_INIT,
  STATE_SUPPORTED,
  STATE_UNSUPPORTED,
  STATE_UPDATE_REQ,
} from './displayStates';
import { formatBytes, getStorageType } from './sizes';

/** What stands at the end of a row: a box to tick, free, ticked or out of use; what cancels; or the tick of what arrived. */
export type Mark = 'nor_checkbox' | 'sel_checkbox' | 'dim_checkbox' | 'cancel_checkbox' | 'com_icon';

/** A display in a list. */
export interface DisplayRow {
  id: string;
  address: string;
  macAddress: string;
  name: string;
  /** the line below the name */
  line: string;
  /** how it goes, in place of the line */
  note?: string | undefined;
  isUpdateRequired: boolean;
  isLocked: boolean;
  wantsPin: boolean;
  /** The user typed its address, and can delete it. */
  isStored: boolean;
  isUsable: boolean;
  mark: Mark;
  /** The last transfer failed. */
  hasFailed: boolean;
  /** why, in place of the line; told at the end of the run, for until then no card may grow */
  failure?: string | undefined;
  /** The user doesn't want it to be served any more. */
  isCanceled?: boolean;
  /** what has arrived, in percent, while it is served */
  progress?: number | undefined;
}

/** Free and total size, as a display reports them; a stored display without a storage is said to lack an external one. */
export function storageLine(device: Device, isStored: boolean): string {
  const template = text('Send', 'PDX_SID_MIX_STORAGE_A_B_C');
  const kind = getStorageType(Number(device.StorageType)) ?? '';
  if (!hasStorage(device)) {
    const named = isStored ? text('Send', 'PDX_SID_EXTERNAL') : kind;
    const line = fillPlaceholder(template, 'A', named);
    return line.replace('<<B>>/<<C>>', text('Send', 'COM_BDP_SID_DEPTH_TWO_NETWORK_STATUS_NOT_CONNECTED'));
  }
  const size = (bytes: string) => formatBytes(Number(bytes)).replace(' ', '\u00a0');
  const line = fillPlaceholder(fillPlaceholder(template, 'A', kind), 'B', size(device.AvailableSpace));
  return fillPlaceholder(line, 'C', size(device.TotalSpace));
}

const hasStorage = ({ TotalSpace, AvailableSpace }: Device) => TotalSpace !== '-1' && AvailableSpace !== '-1';

/**
 * Whether a display can do what displays of its model do. What a stored one was when it answered last counts, whatever its
 * model is worth now: it may be tried.
 */
export const isSupported = ({ DeviceState }: Device) => Number(DeviceState) === STATE_SUPPORTED;

/** Whether a display's software is too old for that. */
export const isUpdateRequired = ({ DeviceState }: Device) => Number(DeviceState) === STATE_UPDATE_REQ;

/** Whether there is room for files on a display, as far as anybody knows. */
export const takesFiles = (device: Device, isStored: boolean) =>
  isSupported(device) && (isStored || hasStorage(device));

/** The state in which a list shows a display: its model may have become too old since it was stored. */
function shownState({ DeviceState, PlayerType, ...device }: Device, activeType: number): number {
  const state = Number(DeviceState);
  if (state === STATE_INIT) return STATE_FAIL_CONNECTION;
  if (state === STATE_FAIL_CONNECTION) return state;
  if (Number(PlayerType) < activeType) return STATE_UNSUPPORTED;
  const isWhole = device.Version && device.TotalSpace && device.AvailableSpace;
  return state === STATE_SUPPORTED && !isWhole ? STATE_UPDATE_REQ : state;
}

/** What differs between the lists of displays. */
export interface RowKind {
  rowId(number: number): string;
  /** the line of a display that can be chosen */
  usableLine(device: Device, isStored: boolean): string;
  /** "Locked" stands alone below the name of a stored display, not after the rest. */
  isLockedAlone: boolean;
  /** Whether it can be chosen, unless it has locked itself. */
  takes(device: Device, isStored: boolean): boolean;
}

/** A display as a list shows it. */
export function rowOf(
  device: Device,
  { rowId, usableLine, isLockedAlone, takes }: RowKind,
  { number, isStored, activeType }: { number: number; isStored: boolean; activeType: number },
): DisplayRow {
  const state = shownState(device, activeType);
  const isLocked = device.ConnectionStatus === '2';
  const lines: Record<number, () => string> = {
    [STATE_SUPPORTED]: () => usableLine(device, isStored),
    [STATE_UNSUPPORTED]: () => text('Settings', 'PDW_SID_NOT_SUPOORT'),
    [STATE_UPDATE_REQ]: () => text('Settings', 'PDW_SID_UPDATE_REQUIRED'),
    [STATE_FAIL_CONNECTION]: () => text('Settings', 'PDX_SID_CURRENTLY_UNAVAILABLE'),
  };
  const isAlone = isLocked && (state === STATE_FAIL_CONNECTION || (isStored && isLockedAlone));
  const isUsable = !isLocked && takes(device, isStored);
  return {
    id: rowId(number),
    address: device.DeviceIP,
    macAddress: device.MacAddress,
    name: device.DeviceName,
    line: isAlone ? '' : (lines[state]?.() ?? ''),
    isUpdateRequired: state === STATE_UPDATE_REQ,
    isLocked,
    wantsPin: device.TLSReq === '1',
    isStored,
    isUsable,
    mark: isUsable ? 'nor_checkbox' : 'dim_checkbox',
    hasFailed: false,
  };
}
