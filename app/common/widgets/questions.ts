import { html } from 'lit-html';
import { text } from '../../../base/model/texts';
import { hideKeyboardForcely } from '../keyboard';
import { genericPopUpObj } from './dialog';
import { nameField } from './nameField';

/** Asks before changes would be lost. Who cancels, also with the back key, stays where he is. */
export function askToSave(yes: () => void, no: () => void): void {
  genericPopUpObj.createPopUp('', 'Type1');
  genericPopUpObj.appendHTMLData([text('global', 'MSG_WARN_PAGE_MOVE')]);
  genericPopUpObj.addFooterBtns([
    { btntxt: text('global', 'COM_SID_CANCEL') },
    { btntxt: text('global', 'COM_TV_SID_NO'), callback: no },
    { btntxt: text('global', 'COM_TV_SID_YES'), callback: yes },
  ]);
  genericPopUpObj.showPopUp();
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
  const typed = () => document.querySelector<HTMLInputElement>(`#${id}`)?.value ?? '';
  genericPopUpObj.createPopUp('', 'Type1', dialog);
  genericPopUpObj.appendHTMLData([
    html`<h2>${text('Schedule', 'IDS_BTN_SAVEAS')}</h2>`,
    label,
    nameField({ id, label, value: offered, maxLength: longestName }),
  ]);
  genericPopUpObj.addFooterBtns([
    { btntxt: text('global', 'COM_SID_CANCEL'), callback: hideKeyboardForcely },
    {
      btntxt: text('Schedule', 'COM_BUTTON_SAVE'),
      callback() {
        hideKeyboardForcely();
        save(typed().trim().slice(0, longestName));
      },
    },
  ]);
  genericPopUpObj.showPopUp();
}
