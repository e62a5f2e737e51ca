import { getPlayerTypeWithModelCode } from '../../../base/model/playerTypes';
import type { DisplayRecord } from '../../../phone/contract/displays';
import { STATE_SUPPORTED, STATE_UNSUPPORTED, STATE_UPDATE_REQ } from './displayStates';

/** What is known of a display, as the database keeps it: all of it texts. */
export interface Device {
  DeviceName: string;
  DeviceIP: string;
  /** "2" when it has locked itself after wrong PINs */
  ConnectionStatus: string;
  /** a storage kind; empty, like the sizes, until the display has answered */
  StorageType: string;
  /** bytes; "-1" when no storage of that kind is connected */
  TotalSpace: string;
  AvailableSpace: string;
  Version: string;
  PlayerType: string;
  /** `STATE_INIT` to `STATE_FAIL_CONNECTION` */
  DeviceState: string;
  MacAddress: string;
  /** "1" when it takes nothing without its PIN */
  TLSReq: string;
}

/** A display that has just told of itself. `unsupportedType` stands for all models that are too old. */
export function deviceOf(record: DisplayRecord, activeType: number, unsupportedType: number): Device {
  const type = getPlayerTypeWithModelCode(record.device_type.trim());
  const isOld = type < activeType;
  const state = record.firmware_version ? STATE_SUPPORTED : STATE_UPDATE_REQ;
  return {
    DeviceName: record.device_name.trim(),
    DeviceIP: record.device_ip.trim(),
    ConnectionStatus: String(record.connect_status),
    StorageType: String(record.storage_type),
    TotalSpace: String(record.total_space),
    AvailableSpace: String(record.available_space),
    Version: record.firmware_version,
    PlayerType: String(isOld ? unsupportedType : type),
    DeviceState: String(isOld ? STATE_UNSUPPORTED : state),
    MacAddress: record.mac_address,
    TLSReq: String(record.tls_required),
  };
}

/** A display of which nothing but its address is known. */
export function unknownDevice(address: string, type: number, state: number): Device {
  return {
    DeviceName: address,
    DeviceIP: address,
    ConnectionStatus: 'false',
    StorageType: '',
    TotalSpace: '',
    AvailableSpace: '',
    Version: '',
    PlayerType: String(type),
    DeviceState: String(state),
    MacAddress: '',
    TLSReq: '',
  };
}
