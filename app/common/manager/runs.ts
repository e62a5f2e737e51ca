import { CANCEL, CONNECTED, INITIALIZE, PROGRESS } from '../../../base/model/displayStates';
import {
  CONNECTION_TYPE_FIRMWARE_UPGRADE,
  CONNECTION_TYPE_ON_OFF_TIMER_UPDATE,
  CONNECTION_TYPE_SCHEDULE_UPLOAD,
  HANDSHAKE_FAIL,
  WRONG_PIN_CODE,
} from '../../../phone/contract/codes';
import type { DisplayTarget, UploadLists } from '../../../phone/contract/displays';
import { dropMacPinValue } from '../pins';
import { mNetworkManager } from '../plugins/networkManager';
import { type LfdDeviceInfo, mLFDInfoArrayList } from './displayQueue';
import { tell } from './protocolScreen';

/** How often a run looks whether the user has cancelled the display that it serves. */
const lookEvery = 200;

let isUpdatingFirmware = false;
/** the last order to close a connection */
let closing: Promise<unknown> = Promise.resolve();

/**
 * Closes the connection that is open now. Screens order it after every outcome; the next display's turn only comes
 * when that is done.
 */
export function stopConnectionService(): void {
  closing = mNetworkManager.stopNetworkService().catch(() => {});
}

/**
 * No screen uses this: a run (`displays/run.ts`) knows itself what is under way. Whether a display's software is being
 * brought up to date.
 */
export const isFirmwareProgress = () => isUpdatingFirmware;

const targetOf = ({ mDeviceIP, mMacAddr, mPin }: LfdDeviceInfo): DisplayTarget => ({
  address: mDeviceIP,
  macAddress: mMacAddr,
  keptPin: mPin,
});

type Report =
  | { progress: number }
  | { hasArrived: true }
  | { isUnstoppable: true }
  | { answer: unknown }
  | { failure: string };

/** What one kind of run does with a display, and what it tells the screen. */
interface Kind {
  serve(device: LfdDeviceInfo, row: string): Promise<unknown>;
  begin(row: string): void;
  succeeded(index: number, row: string): void;
  failed(index: number, row: string, reason: string): void;
  cancelled(row: string, hasAnySucceeded: boolean): void;
  /** `wasStopped`: the user wanted none of the displays that were left. */
  finished(wasStopped: boolean, hasAnySucceeded: boolean): void;
}

/** Follows a call that reports again and again to its answer. */
function untilAnswer(
  start: (report: (event: Report) => void, fail: (reason: string) => void) => void,
  heard: (event: Report) => void,
): Promise<void> {
  return new Promise((resolve, reject) =>
    start(
      (event) => ('answer' in event ? resolve() : heard(event)),
      (reason) => reject(new Error(reason)),
    ),
  );
}

const upload: Kind = {
  serve: (device, row) => {
    const { exportfile } = JSON.parse(device.mMetaInfo) as { exportfile: UploadLists };
    return untilAnswer(
      (report, fail) =>
        mNetworkManager.startUploading(report, fail, { target: targetOf(device), files: exportfile }),
      (event) => 'progress' in event && tell('updateExportProgressBar', row, event.progress),
    );
  },
  begin: (row) => tell('initProgressBar', row),
  succeeded: (index) => tell('uploadCompleteSuccess', index),
  failed: (index, row, reason) => tell('uploadFailed', row, index, reason),
  cancelled: (row) => tell('uploadCancel', row),
  finished: (wasStopped, hasAnySucceeded) => {
    if (wasStopped) tell('resetCancelUI', hasAnySucceeded ? 1 : 0);
    if (!wasStopped || hasAnySucceeded) tell('allUploadFinish');
  },
};

const timer: Kind = {
  serve: async (device, row) => {
    await mNetworkManager.updateOnOffTimerInfo({ target: targetOf(device), command: device.mMetaInfo });
    tell('updateExportProgressBar', row, 100);
  },
  begin: (row) => tell('initProgressBarTimer', row),
  succeeded: (index, row) => tell('onOffTimerUpdateSuccess', index, row),
  failed: (index, row, reason) => tell('onOffTimerUpdateFail', index, row, reason),
  cancelled: (row, hasAnySucceeded) => {
    tell('onOffTimerCanceled', row);
    tell('resetOnOffCancelUI', hasAnySucceeded ? 1 : 0);
  },
  finished: () => tell('onOffTimerUpdateCompleted'),
};

const firmware: Kind = {
  serve: (device, row) => {
    let isHere = false;
    return untilAnswer(
      (report, fail) => mNetworkManager.startFirmwareUpload(report, fail, targetOf(device)),
      (event) => {
        if ('hasArrived' in event) isHere = true;
        if (!('progress' in event)) return;
        const part = isHere ? 'firmwareCopyProgressBar' : 'firmwareUpdateProgressBar';
        tell(part, row, event.progress, `${event.progress} %`);
      },
    );
  },
  begin: (row) => tell('initProgressBar', row),
  succeeded: (index, row) => tell('firmwareUpdateSuccess', index, row),
  failed: (index, row, reason) => tell('firmwareUpdateFail', index, row, reason),
  cancelled: (row) => tell('cancelFirmwareUpgrade', row),
  finished: () => {},
};

const kinds: Record<number, Kind | undefined> = {
  [CONNECTION_TYPE_SCHEDULE_UPLOAD]: upload,
  [CONNECTION_TYPE_ON_OFF_TIMER_UPDATE]: timer,
  [CONNECTION_TYPE_FIRMWARE_UPGRADE]: firmware,
};

/** Serves one display; a cancel ends it at once. Answers why it failed. */
async function serve(kind: Kind, taskType: number, device: LfdDeviceInfo): Promise<string | undefined> {
  const look = setInterval(() => {
    if (device.isCanceled) void mNetworkManager.cancelExcutingTask(taskType).catch(() => {});
  }, lookEvery);
  try {
    device.mStatus = PROGRESS;
    await kind.serve(device, device.mDeviceId);
    return undefined;
  } catch (error) {
    return (error as Error).message;
  } finally {
    clearInterval(look);
  }
}

/** Has the user type a PIN again that was refused, or whose display is another one now. */
async function dropPin({ mMacAddr }: LfdDeviceInfo, index: number): Promise<void> {
  await dropMacPinValue(mMacAddr).catch(() => {});
  tell('updatePinInDeviceList', index);
}

/**
 * Serves the displays of the queue one after the other, the topmost first. Nothing goes to a display that the user has
 * cancelled.
 */
export async function initNetworkConnection(taskType: number): Promise<void> {
  const kind = kinds[taskType];
  if (!kind) throw new Error(`There are no runs of the type ${taskType}.`);
  const queue = [...mLFDInfoArrayList];
  let hasAnySucceeded = false;
  isUpdatingFirmware = kind === firmware;

  for (let index = queue.length - 1; index >= 0; index--) {
    await closing;
    const device = queue[index];
    if (!device || device.isCanceled) continue;
    device.mStatus = CONNECTED;
    kind.begin(device.mDeviceId);
    const failure = await serve(kind, taskType, device);
    if (failure === undefined) {
      hasAnySucceeded = true;
      kind.succeeded(index, device.mDeviceId);
    } else if (device.isCanceled) {
      device.mStatus = CANCEL;
      kind.cancelled(device.mDeviceId, hasAnySucceeded);
    } else {
      if (failure === WRONG_PIN_CODE || failure === HANDSHAKE_FAIL) await dropPin(device, index);
      kind.failed(index, device.mDeviceId, failure);
    }
  }
  isUpdatingFirmware = false;
  const wasStopped =
    // Single displays are taken off before their turn with a state of their own; these were cancelled all at once.
    queue.some(({ isCanceled, mStatus }) => isCanceled && mStatus === INITIALIZE) ||
    queue.every(({ mStatus }) => mStatus === CANCEL);
  kind.finished(wasStopped, hasAnySucceeded);
}

/** Cancels the display at a position of the queue, also while it is served. */
export async function cancelExcutionTask(index: number, taskType: number): Promise<void> {
  const device = mLFDInfoArrayList[index];
  if (device) device.isCanceled = true;
  await mNetworkManager.cancelExcutingTask(taskType);
}

/** Ends what is left of a display's task when a screen has heard from the phone itself that its transfer is stopped. */
export async function updateGUIOnCancel(
  _index: number,
  row: string | number,
  taskType: number,
): Promise<void> {
  const index = mLFDInfoArrayList.findIndex(({ mDeviceId }) => mDeviceId === row);
  if (mLFDInfoArrayList[index]?.mStatus === PROGRESS) await cancelExcutionTask(index, taskType);
}
