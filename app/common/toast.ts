import { NO_SPACE_AVAILABLE_ON_MOBILE } from '../../phone/contract/codes';
import { logError } from './logger';
import { text } from './model/texts';
import { mUtilityManager } from './plugins/utilityManager';

/** Shows a short notice over the screen. */
export function showToast(message: string): void {
  mUtilityManager
    .showToast(message)
    .catch((error: Error) => console.error('ERROR :: showToast ::', error.message));
}

/** What the user hears of a failure: what he can do about it. */
export function failureText({ message }: Error): string {
  return message === NO_SPACE_AVAILABLE_ON_MOBILE
    ? text('global', 'PDX_SID_NOT_ENOUTH_SPACE')
    : text('Settings', 'COM_TV_SID_PLEASE_TRY_AGAIN_LATER_KR_QZ');
}

/** Tells the user that something failed. The reason goes into the log. */
export function showFailure(error: Error, functionName: string): void {
  logError(error.message, functionName);
  showToast(failureText(error));
}
