import { CANCEL, DONE, FAIL } from '../../base/model/displayStates';
import { text } from '../../base/model/texts';
import {
  CONNECTION_TYPE_FIRMWARE_UPGRADE,
  CONNECTION_TYPE_ON_OFF_TIMER_UPDATE,
  CONNECTION_TYPE_SCHEDULE_UPLOAD,
} from '../../phone/contract/codes';
import type { ProtocolScreen } from '../common/manager/protocolScreen';
import { stopConnectionService } from '../common/manager/runs';
import { showFailure } from '../common/toast';
import type { DisplayRow } from './model/displayRow';
import { failureOf } from './model/failures';
import { endCanceling, endRun } from './run';
import type { Runner, Served, TaskType } from './runner';

/** What was cancelled may go on for a while on the display. */
const cancelTime = 8000;

type RowId = string | number;

/** What happens in a run, whatever is sent. After a cancel the screen stays covered for `rest` milliseconds. */
interface Moments {
  advance(id: RowId, percent: number, note?: string): void;
  succeed(index: number): void;
  fail(id: RowId, reason: string): void;
  cancel(id: RowId, rest?: number): void;
  finish(rest?: number): void;
}

/** The names by which the device protocol manager tells them. */
const answersOf: Record<TaskType, (moments: Moments) => Partial<ProtocolScreen>> = {
  [CONNECTION_TYPE_SCHEDULE_UPLOAD]: ({ advance, succeed, fail, cancel, finish }) => ({
    initProgressBar: (id) => advance(id, 0),
    updateExportProgressBar: advance,
    uploadCompleteSuccess: succeed,
    uploadFailed: (id, _index, reason) => fail(id, reason),
    uploadCancel: (id) => cancel(id, cancelTime),
    resetCancelUI: () => finish(cancelTime),
    allUploadFinish: finish,
  }),
  // `resetOnOffCancelUI` ends nothing: it follows each cancel, also while other displays wait for their turn.
  [CONNECTION_TYPE_ON_OFF_TIMER_UPDATE]: ({ advance, succeed, fail, cancel, finish }) => ({
    initProgressBarTimer: (id) => advance(id, 0),
    updateExportProgressBar: advance,
    onOffTimerUpdateSuccess: succeed,
    onOffTimerUpdateFail: (_index, id, reason) => fail(id, reason),
    onOffTimerCanceled: cancel,
    onOffTimerUpdateCompleted: finish,
  }),
  // Software goes to one display at a time: how it went is the end.
  [CONNECTION_TYPE_FIRMWARE_UPGRADE]: ({ advance, succeed, fail, cancel, finish }) => ({
    initProgressBar: (id) => advance(id, 0),
    firmwareUpdateProgressBar: (id, percent, bytes) =>
      advance(id, percent, `${text('Settings', 'COM_TV_SID_DOWNLOADING_DOT_KR_BLANKDOT')} (${bytes})`),
    firmwareCopyProgressBar: (id, percent, bytes) =>
      advance(id, percent, `${text('Settings', 'PDX_SID_COPYING_DOT')} (${bytes})`),
    firmwareUpdateSuccess(index) {
      succeed(index);
      finish();
    },
    firmwareUpdateFail(_index, id, reason) {
      fail(id, reason);
      finish();
    },
    cancelFirmwareUpgrade(id) {
      cancel(id);
      finish();
    },
  }),
};

/** What the device protocol manager tells of a run. A run that has ended, or a row that is gone, hears nothing of it. */
export function runAnswers(screen: Runner): Partial<ProtocolScreen> {
  // The last one may still be told of while the next one is prepared.
  const served = () => (screen.run?.isSending ? screen.run.served : []);
  const servedIn = (id: RowId) => served().find(({ device }) => device.mDeviceId === id);
  /** Notes how it went with a display. */
  const settle = (one: Served | undefined, mStatus: number, looks: Partial<DisplayRow>, rest?: number) => {
    stopConnectionService();
    if (!one) return;
    one.device.mStatus = mStatus;
    Object.assign(one.row, looks, { progress: undefined });
    if (one.device.isCanceled) endCanceling(screen, rest);
    screen.draw();
  };
  return answersOf[screen.kind.taskType]({
    advance(id, progress, note) {
      const row = servedIn(id)?.row;
      if (!row || row.progress === progress) return;
      row.progress = progress;
      if (note) row.note = note;
      screen.draw();
    },
    succeed(index) {
      const one = served()[index];
      settle(one, DONE, { mark: 'com_icon', note: screen.kind.note?.('arrived') });
      if (one) screen.kind.arrived?.().catch((error: Error) => showFailure(error, 'arrived'));
    },
    fail(id, reason) {
      const one = servedIn(id);
      if (one) one.failure = screen.kind.reasonOf?.(new Error(reason)) ?? failureOf(reason, one.row.name);
      settle(one, FAIL, { mark: 'nor_checkbox', hasFailed: true, note: screen.kind.note?.('failed') });
    },
    cancel: (id, rest) => settle(servedIn(id), CANCEL, { mark: 'nor_checkbox', note: undefined }, rest),
    finish(rest) {
      if (!screen.run?.isSending) return;
      endCanceling(screen, rest);
      endRun(screen);
    },
  });
}
