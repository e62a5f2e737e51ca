import { html } from 'lit-html';
import { text } from '../../../base/model/texts';
import { hideKeyboardForcely } from '../keyboard';
import { showFailure } from '../toast';
import { lockedWhile } from './busyWhile';
import { ask, genericYesNoPopUp } from './dialog';
import { nameField } from './nameField';

/** Asks whether to go on although something is lost by it. */
export function askToGoOn(question: string, goOn: () => void): void {
  ask(question, [
    { btntxt: text('global', 'COM_SID_CANCEL') },
    { btntxt: text('global', 'COM_SID_OK'), callback: goOn },
  ]);
}

/** Asks before changes would be lost. Who cancels, also with the back key, stays where he is. */
export function askToSave(yes: () => void, no: () => void): void {
  ask(text('global', 'MSG_WARN_PAGE_MOVE'), [
    { btntxt: text('global', 'COM_SID_CANCEL') },
    { btntxt: text('global', 'COM_TV_SID_NO'), callback: no },
    { btntxt: text('global', 'COM_TV_SID_YES'), callback: yes },
  ]);
}

/** Asks before something that was saved makes room for another of its name. */
export const askToOverwrite = (save: () => void, askAgain: () => void): void =>
  genericYesNoPopUp(text('Schedule', 'PDX_SID_NAME_ALREAY_USE_OVERWRITE'), save, askAgain);

/**
 * Saves under a name that may be another's, which is asked for first. The list is read anew: a second tab may have saved
 * one since.
 */
export async function askIfTaken(
  reading: Promise<void>,
  isTaken: () => boolean,
  save: () => void,
  askAgain: () => void,
): Promise<void> {
  try {
    await lockedWhile(reading);
  } catch (error) {
    showFailure(error as Error, 'askIfTaken');
    return;
  }
  if (isTaken()) askToOverwrite(save, askAgain);
  else save();
}

const longestName = 25;

/** Asks under which name a design or a schedule is to be saved. */
export function askForName(
  dialog: 'renameProj' | 'renameSchedule',
  offered: string,
  save: (name: string) => void,
): void {
  const label = text('template', 'PDX_SID_TENTER_FILE_NAME_SAVE_FILE');
  const id = dialog === 'renameProj' ? 'tmpltInputId' : 'inputSchName';
  // A copy's name may be longer. Cut, it would be that of the original, which would be lost.
  const maxLength = Math.max(longestName, offered.length);
  const typed = () => document.querySelector<HTMLInputElement>(`#${id}`)?.value ?? '';
  const saveTyped = () => {
    hideKeyboardForcely();
    save(typed().trim().slice(0, maxLength));
  };
  ask(
    html`<h2>${text('Schedule', 'IDS_BTN_SAVEAS')}</h2><br>${label}<br>
      ${nameField({ id, label, value: offered, maxLength })}`,
    [
      { btntxt: text('global', 'COM_SID_CANCEL'), callback: hideKeyboardForcely },
      { btntxt: text('Schedule', 'COM_BUTTON_SAVE'), callback: saveTyped },
    ],
    { identifier: dialog },
  );
}
