type Row = string | number;

/** What a screen hears from the device protocol manager. Each screen takes what concerns it. */
export interface ProtocolScreen {
  /** A display refused the PIN that was kept for it, or isn't the one that had it. */
  updatePinInDeviceList(index: number): void;

  // Sending a schedule. `index` is a position in the queue, `reason` the code with which the phone or the display says
  // why it failed.
  initProgressBar(row: Row): void;
  /** also for timers */
  updateExportProgressBar(row: Row, percent: number): void;
  uploadCompleteSuccess(index: number): void;
  uploadFailed(row: Row, index: number, reason: string): void;
  uploadCancel(row: Row): void;
  /** 0 when no display got anything: everything begins anew. */
  resetCancelUI(flag: 0 | 1): void;
  allUploadFinish(): void;

  // Sending times for switching on and off.
  initProgressBarTimer(row: Row): void;
  onOffTimerUpdateSuccess(index: number, row: Row): void;
  onOffTimerUpdateFail(index: number, row: Row, reason: string): void;
  onOffTimerCanceled(row: Row): void;
  resetOnOffCancelUI(flag: 0 | 1): void;
  onOffTimerUpdateCompleted(): void;

  // Bringing a display's software up to date.
  firmwareUpdateProgressBar(row: Row, percent: number, bytes: string): void;
  firmwareCopyProgressBar(row: Row, percent: number, bytes: string): void;
  firmwareUpdateSuccess(index: number, row: Row): void;
  firmwareUpdateFail(index: number, row: Row, reason: string): void;
  cancelFirmwareUpgrade(row: Row): void;
}

type Calls = { [Name in keyof ProtocolScreen]: Parameters<ProtocolScreen[Name]> };

let screen: Partial<ProtocolScreen> = {};

/** The screen that hears the manager; there is one at a time. */
export function connectScreen(callbacks: Partial<ProtocolScreen>): void {
  screen = callbacks;
}

export function tell<Name extends keyof Calls>(name: Name, ...values: Calls[Name]): void {
  const callback = screen[name] as ((...values: Calls[Name]) => void) | undefined;
  callback?.(...values);
}
