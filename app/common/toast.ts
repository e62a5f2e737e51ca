import { logError } from './logger';
import { text } from './model/texts';
import { mUtilityManager } from './plugins/utilityManager';

/** Shows a short notice over the screen. */
export function showToast(message: string): void {
  mUtilityManager
    .showToast(message)
    .catch((error: Error) => console.error('ERROR :: showToast ::', error.message));
}

/** Tells the user that something failed and may work later. The reason goes into the log. */
export function showFailure({ message }: Error, functionName: string): void {
  logError(message, functionName);
  showToast(text('Settings', 'COM_TV_SID_PLEASE_TRY_AGAIN_LATER_KR_QZ'));
}
