import { decodeData, encodeData } from '../../base/model/encodings';
import type { SqlValue } from '../../phone/contract/databases';
import { mirroredTable, statement } from '../common/mirroredTable';
import type { Device } from './model/device';
import { STATE_FAIL_CONNECTION } from './model/displayStates';

/** A display whose address the user has typed, as the session list "Device_INFO" holds it. */
export interface StoredDevice extends Device {
  id: number;
  /** always empty: PINs lie in the phone's protected store */
  Pin: string;
  TimeStamp: string;
}

const { rows, change } = mirroredTable<StoredDevice>({
  database: 'DeviceListDB',
  create: `CREATE TABLE IF NOT EXISTS tbl_Devices (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    DeviceName VARCHAR(256),
    DeviceIP VARCHAR(50),
    ConnectionStatus VARCHAR(50),
    StorageType VARCHAR(50),
    TotalSpace VARCHAR(150),
    AvailableSpace VARCHAR(150),
    Version VARCHAR(100),
    PlayerType VARCHAR(50),
    DeviceState VARCHAR(50),
    MacAddress VARCHAR(50),
    TLSReq VARCHAR(10),
    Pin VARCHAR(10),
    TimeStamp VARCHAR(50))`,
  // Where an address stands twice, the newer row counts.
  select: `SELECT id, DeviceName, DeviceIP, ConnectionStatus, StorageType, TotalSpace, AvailableSpace, Version,
    PlayerType, DeviceState, MacAddress, TLSReq, Pin, TimeStamp FROM tbl_Devices
    WHERE id IN (SELECT MAX(id) FROM tbl_Devices GROUP BY DeviceIP) ORDER BY id DESC`,
  key: 'Device_INFO',
  list: 'myDeviceInfoArrs',
  read: (device) => ({ ...device, DeviceName: decodeData(device.DeviceName) }),
});

/** The displays whose addresses were typed, the newest first. */
export const storedDevices = rows;

/** Reads them anew. */
export const getDeviceInfo = () => change();

/** What a display tells of itself, in the order of the columns. */
const valuesOf = (device: Device): SqlValue[] => [
  encodeData(device.DeviceName),
  device.ConnectionStatus,
  device.StorageType,
  device.TotalSpace,
  device.AvailableSpace,
  device.Version,
  device.PlayerType,
  device.DeviceState,
  device.MacAddress,
  device.TLSReq,
  device.DeviceIP,
];

export function insertDeviceInfo(device: Device): Promise<void> {
  return change(
    statement(
      `INSERT INTO tbl_Devices (DeviceName, ConnectionStatus, StorageType, TotalSpace, AvailableSpace, Version,
        PlayerType, DeviceState, MacAddress, TLSReq, DeviceIP, Pin, TimeStamp)
        VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, '', ?)`,
      ...valuesOf(device),
      String(Date.now()),
    ),
  );
}

const update = (device: Device) =>
  statement(
    `UPDATE tbl_Devices SET DeviceName = ?, ConnectionStatus = ?, StorageType = ?, TotalSpace = ?,
      AvailableSpace = ?, Version = ?, PlayerType = ?, DeviceState = ?, MacAddress = ?, TLSReq = ?, Pin = ''
      WHERE DeviceIP = ?`,
    ...valuesOf(device),
  );

export function updateDeviceFromDB(device: Device): Promise<void> {
  return change(update(device));
}

/** Notes what a search has found: all others can't be reached now. */
export function updateAfterSearch(found: Device[]): Promise<void> {
  const missing = statement(
    "UPDATE tbl_Devices SET DeviceState = ?, ConnectionStatus = '0'",
    String(STATE_FAIL_CONNECTION),
  );
  return change(missing, ...found.map(update));
}

export function deleteDeviceFromDB(address: string): Promise<void> {
  return change(statement('DELETE FROM tbl_Devices WHERE DeviceIP = ?', address));
}
