import { mUtilityManager } from './plugins/utilityManager';

/** Shows a short notice over the screen. */
export function showToast(message: string): void {
  mUtilityManager
    .showToast(message)
    .catch((error: Error) => console.error('ERROR :: showToast ::', error.message));
}
