import { failureText } from '../../base/model/failureText';
import { logError } from './logger';
import { mUtilityManager } from './plugins/utilityManager';

/** Shows a short notice over the screen. */
export function showToast(message: string): void {
  mUtilityManager
    .showToast(message)
    .catch((error: Error) => console.error('ERROR :: showToast ::', error.message));
}

/** Leaving a page breaks off all that it waits for. One that is still there after so long stays. */
const leavingTime = 1000;
let isLeaving = false;

for (const moment of ['beforeunload', 'pagehide'])
  addEventListener(moment, () => {
    isLeaving = true;
    setTimeout(() => {
      isLeaving = false;
    }, leavingTime);
  });

/** Tells the user that something failed, unless it did because he leaves. The reason goes into the log. */
export function showFailure(error: Error, functionName: string): void {
  logError(error.message, functionName);
  if (!isLeaving) showToast(failureText(error));
}
