import { failureText } from '../../base/model/failureText';
import { logError } from './logger';
import { mUtilityManager } from './plugins/utilityManager';

/** Shows a short notice over the screen. */
export function showToast(message: string): void {
  mUtilityManager
    .showToast(message)
    .catch((error: Error) => console.error('ERROR :: showToast ::', error.message));
}

export { failureText };

/** Tells the user that something failed. The reason goes into the log. */
export function showFailure(error: Error, functionName: string): void {
  logError(error.message, functionName);
  showToast(failureText(error));
}
