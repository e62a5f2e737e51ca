import { CONNECTION_WIFI } from '../../../base/model/connections';
import {
  STATE_FAIL_CONNECTION,
  STATE_SUPPORTED,
  STATE_UNSUPPORTED,
  STATE_UPDATE_REQ,
} from '../../../base/model/displayStates';
import { getPlayerTypeWithModelCode, QKN_MODEL, STRETCH_MODEL } from '../../../base/model/playerTypes';
import { fillPlaceholder, text } from '../../../base/model/texts';
import {
  CONNECTION_TYPE_RSITE_DOWNLOAD,
  DEVICE_BLOCKED,
  NO_SPACE_AVAILABLE_ON_MOBILE,
  WI_FI_TURNED_OFF,
  WIFI_ENABLED,
  WRONG_PIN_CODE,
} from '../../../phone/contract/codes';
import type { DisplayRecord } from '../../../phone/contract/displays';
import { checkConnection } from '../connection';
import { getMacPinValue, setMacPinValue } from '../pins';
import { getActivePlayerType } from '../playerType';
import { files } from '../plugins/files';
import { mNetworkManager } from '../plugins/networkManager';
import { mUtilityManager } from '../plugins/utilityManager';
import { showFailure, showToast } from '../toast';
import { loaderObj } from '../widgets/busyOverlay';
import { type ManualFlag, tell } from './protocolScreen';
import { cancelRun, initNetworkConnection, stopConnectionService } from './runs';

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

/** Tells why a pack couldn't be brought to the phone, as far as the user can do something about it. */
function missingPack(name: string, reason: string): string {
  if (reason === NO_SPACE_AVAILABLE_ON_MOBILE)
    return text('Settings', 'PDW_SID_NOT_ENOUGH_SPACE_DOWNLOAD_FILES');
  if (reason === WI_FI_TURNED_OFF) return text('Settings', 'PDX_SID_WIFI_TURNED_OFF');
  return fillPlaceholder(text('Settings', 'PDX_SID_MIX_UNABLE_DOWNLOAD_FILE'), 'A', name);
}

/** Counts searches for displays: one that was stopped or replaced gives no answer. */
let search = 0;
/** the download under way, by the reference that the screen gave it */
let downloading: string | number | undefined;

function endDownload(
  name: 'downloadUnzipped' | 'downloadFailed' | 'downloadCancel',
  reference: string | number,
): void {
  if (downloading === reference) downloading = undefined;
  tell(name, reference);
}

/**
 * The one who speaks with displays and fetches packs. Every call returns at once; what comes of it is told to the
 * screen by the names of `ProtocolScreen`.
 */
export const mProtocolManager = {
  /** Tells at once that the Wi-Fi is on, and from then on every change. */
  registerWiFiStateChangeReceiver(): void {
    mUtilityManager.registerStateChangeReceiver(
      (state) => tell('updateWiFiState', state),
      () => {},
    );
    if (checkConnection() === CONNECTION_WIFI) queueMicrotask(() => tell('updateWiFiState', WIFI_ENABLED));
  },

  /** Finds displays that announce themselves, and asks at addresses that are known already. */
  async startDeviceDiscovery(known: string[] = []): Promise<void> {
    const mine = ++search;
    const records = await mNetworkManager.startAutoDiscService(known.join()).catch(() => []);
    if (mine !== search) return;
    if (records.length > 0) tell('showDeviceListInNetwork', records);
    else tell('noDeviceFound');
  },

  stopAutoDiscoveryService(): void {
    search++;
    void mNetworkManager.stopAutoDiscSrvc().catch(() => {});
  },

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

  /** Cancels the task of a type: a run over displays, or the download with a reference. */
  async performCancelOperation(_index: number, reference: string | number, taskType: number): Promise<void> {
    if (taskType !== CONNECTION_TYPE_RSITE_DOWNLOAD) await cancelRun(taskType);
    else if (downloading !== undefined) await mNetworkManager.cancelExcutingTask(taskType);
    // Nothing runs any more; a screen that waits must hear it all the same.
    else tell('downloadCancel', reference);
  },

  /** Fetches a pack from the resource server and unpacks it into a folder. */
  downloadRSiteDesignElements(
    label: string,
    address: string,
    folder: string,
    reference: string | number,
  ): void {
    downloading = reference;
    mNetworkManager.downloadRSiteElements(
      (event) => {
        if ('progress' in event) tell('updateExportProgressBar', reference, event.progress);
        else if ('hasArrived' in event) tell('downloadSuccess', reference);
        else endDownload('downloadUnzipped', reference);
      },
      (reason) => {
        const isCanceled = reason === 'canceled';
        if (!isCanceled) showToast(missingPack(label, reason));
        endDownload(isCanceled ? 'downloadCancel' : 'downloadFailed', reference);
      },
      { address, folder },
    );
  },

  async deleteRSiteElements(path: string): Promise<void> {
    await mNetworkManager.deleteRSiteElements(path);
  },

  /** Tells whether a pack is there, in the way in which a download of it would end; an empty folder is none. */
  async isFileOrFolderExist(path: string, reference: string | number): Promise<void> {
    const content = await files.listFolder(path).catch(() => null);
    tell(content?.length ? 'downloadUnzipped' : 'weatherImgDownloadPopup', reference);
  },
};
