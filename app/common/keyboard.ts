import { goKeyName } from '../../base/model/names';
import { isIOS } from './device';
import { logDebug, logError } from './logger';
import { mUtilityManager } from './plugins/utilityManager';

/** Tells a screen when the soft keyboard comes (true) and goes (false). On iOS the phone makes room by itself. */
export function registerKeyboardObserver(changed: (shown: boolean) => void): void {
  if (isIOS()) return;
  mUtilityManager.registerKeyboardObserver(changed, () =>
    logError('Unable to register keyboard notification', 'registerKeyboardObserver'),
  );
}

export async function hideKeyboardForcely(): Promise<void> {
  if (isIOS()) return;
  await mUtilityManager.hideKeyboardForcely().then(
    () => logDebug('Hide keyboard forcely..', 'hideKeyboardForcely'),
    () => logError('Unable to hide keyboard forcely..', 'hideKeyboardForcely'),
  );
}

/**
 * Leaves a name field by the keyboard's Go key, which may have put blanks into the name. The name of a schedule
 * (`isSchedule`) stays as it is.
 */
export function handleGoBtnEvent(input: HTMLInputElement): void {
  if (input.getAttribute('isSchedule') !== 'true') {
    input.value = goKeyName(input.value, input.selectionEnd ?? 0);
  }
  input.blur();
}

/** On iOS the keyboard pushes the view up; it goes back in place once the field has lost the focus. */
export function restoreViewAfterKeyboard(): void {
  if (!isIOS()) return;
  document.addEventListener('focusout', ({ target }) => {
    if (!(target instanceof Element) || !target.matches('input, textarea, [contenteditable="true"]')) return;
    setTimeout(() => scrollTo(document.body.scrollLeft, document.body.scrollTop));
  });
}
