import { CONNECTION_WIFI } from '../../../base/model/connections';
import {
  STATE_FAIL_CONNECTION,
  STATE_SUPPORTED,
  STATE_UNSUPPORTED,
  STATE_UPDATE_REQ,
} from '../../../base/model/displayStates';
import { getPlayerTypeWithModelCode, QKN_MODEL, STRETCH_MODEL } from '../../../base/model/playerTypes';
import { fillPlaceholder, text } from '../../../base/model/texts';
import { DEVICE_BLOCKED, WRONG_PIN_CODE } from '../../../phone/contract/codes';
import type { DisplayRecord } from '../../../phone/contract/displays';
import { checkConnection } from '../connection';
import { getMacPinValue, setMacPinValue } from '../pins';
import { getActivePlayerType } from '../playerType';
import { mNetworkManager } from '../plugins/networkManager';
import { showFailure } from '../toast';
import { loaderObj } from '../widgets/busyOverlay';
import { type ManualFlag, tell } from './protocolScreen';
import { initNetworkConnection, stopConnectionService } from './runs';

/** The answers of displays that are being added, as one text; the MAC address stands at position 6. */
const between = '>>>>';

function resultOf(record: DisplayRecord): string {
  const { device_name, device_ip, device_type, connect_status, storage_type, total_space } = record;
  const { mac_address, available_space, firmware_version, tls_required } = record;
  return [
    device_name,
    device_ip,
    device_type,
    connect_status,
    storage_type,
    total_space,
    mac_address,
    available_space,
    firmware_version,
    tls_required,
  ]
    .map((value) => String(value).replaceAll(between, ' '))
    .join(between);
}

function recordOf(result: string): DisplayRecord {
  const [name = '', address = '', type = '', status, storage, total, mac = '', free, version = '', tls] =
    result.split(between);
  return {
    device_name: name,
    device_ip: address,
    device_type: type,
    connect_status: Number(status),
    storage_type: Number(storage),
    total_space: Number(total),
    mac_address: mac,
    available_space: Number(free),
    firmware_version: version,
    tls_required: Number(tls),
  };
}

export const macAddressOf = (result: string): string => recordOf(result).mac_address;

/** Tells the screen something for which it waits behind its busy overlay. */
const answer: typeof tell = (name, ...values) => {
  loaderObj.hideLoader();
  tell(name, ...values);
};

function stateOf({ connect_status, firmware_version, device_type }: DisplayRecord): number {
  if (connect_status === 2) return STATE_FAIL_CONNECTION;
  if (!firmware_version) return STATE_UPDATE_REQ;
  const active = Number(getActivePlayerType());
  const wanted = active === STRETCH_MODEL ? QKN_MODEL : active;
  return getPlayerTypeWithModelCode(device_type) >= wanted ? STATE_SUPPORTED : STATE_UNSUPPORTED;
}

/** Ends the check of a typed address. */
function endCheck(record: DisplayRecord): void {
  const state = stateOf(record);
  answer(
    'addManuallyDevice',
    state,
    state,
    record.connect_status,
    record.device_ip,
    record.device_name,
    record.storage_type,
    record.total_space,
    record.available_space,
    record.firmware_version,
    getPlayerTypeWithModelCode(record.device_type),
    record.mac_address,
    record.tls_required,
    getMacPinValue(record.mac_address),
  );
}

/** Ends it when nobody answers at the address. */
function endCheckInVain(address: string): void {
  const type = Number(getActivePlayerType());
  const state = STATE_FAIL_CONNECTION;
  answer('addManuallyDevice', state, state, 0, address, address, '', '', '', '', type, '', 0, '');
}

/** Goes on with the check of a typed address once the display's PIN was accepted. */
export function updateManuallyAddedIP(result: string, address: string): void {
  endCheck({ ...recordOf(result), device_ip: address });
}

/** Asks for the PIN of a display for the first time. */
export function pinPrompt(name: string): string {
  const question = fillPlaceholder(text('Send', 'PDX_SID_20_MIX_ENTER_PIN_NUMBER_FOR'), 'A', name);
  return `${question} ${text('Send', 'PDX_SID_20_PROCESS_REQUIRED_CONNECTING_TARGET_FIRST')}`;
}

/**
 * The one who speaks with displays. Every call returns at once; what comes of it is told to the
 * screen by the names of `ProtocolScreen`.
 */
export const mProtocolManager = {
  /** Checks the display at an address that the user typed. */
  async performHandshaking(address: string): Promise<void> {
    if (checkConnection() !== CONNECTION_WIFI) {
      tell('failedToUpdateManualIp');
      return;
    }
    try {
      const record = await mNetworkManager.startHandshaking(address);
      const wantsPin = record.tls_required === 1 && record.connect_status !== 2;
      if (wantsPin && !getMacPinValue(record.mac_address))
        answer('askToEnterCorrectPIN', address, 'true', pinPrompt(address));
      else endCheck(record);
    } catch {
      endCheckInVain(address);
    }
  },

  /** Has a display check a PIN. */
  async verifyPINInfo(
    address: string,
    page: number,
    pin: string,
    row: unknown,
    manual: ManualFlag,
  ): Promise<void> {
    try {
      const record = await mNetworkManager.verifyPIN({ address, pin });
      tell('updateVerifyPINResult', resultOf(record), page, row, pin, manual);
    } catch (error) {
      const { message } = error as Error;
      if (message === WRONG_PIN_CODE) answer('wrongPinGuiUpdate', '', page, row, pin, manual);
      else if (message === DEVICE_BLOCKED) answer('updatecheckBoxBlock', row);
      else {
        showFailure(error as Error, 'verifyPINInfo');
        if (manual === 'true') endCheckInVain(address);
        else tell('failedToUpdateManualIp');
      }
    }
  },

  /** Keeps an accepted PIN in the phone's protected store. */
  async requestEncryption(row: unknown, manual: ManualFlag, macAddress: string, pin: string): Promise<void> {
    await setMacPinValue(macAddress, pin).catch((error: Error) => showFailure(error, 'requestEncryption'));
    tell('updateEncryptedInfo', row, manual, getMacPinValue(macAddress));
  },

  stopConnectionService,
  initNetworkConnection,
};
