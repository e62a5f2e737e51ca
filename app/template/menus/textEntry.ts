import { html, render } from 'lit-html';
import closeIcon from 'lucide-static/icons/x.svg?raw';
import { isIOS } from '../../common/device';
import { text } from '../../common/model/texts';
import { keepNameClean } from '../../common/nameBox';
import { coverScreen } from '../../common/widgets/cover';
import { iconButton, titleBar } from '../../common/widgets/titleBar';
import type { Editor } from '../canvas/editor';
import { UndoRedo } from '../history/codes';
import { edit } from '../history/edits';
import { getTextObjectFromId } from '../model/lookup';
import { typedText } from '../model/newTexts';

/** Lets the user type a text, by its element's id. Nothing changes before Done. */
export function openTxtEditScreen(editor: Editor, id: string): void {
  const line = getTextObjectFromId(editor.design, id);
  if (!line || !('text' in line)) return;
  const present = typedText(line.text);
  const screen = document.createElement('section');
  screen.id = 'enterText';
  const close = () => {
    uncover();
    screen.remove();
  };
  const done = () => {
    const typed = screen.querySelector('textarea')?.value.trim() ?? '';
    close();
    if (typed === present) return;
    edit(editor, UndoRedo.TEXT_EDIT, () => {
      line.text = typed;
    });
    editor.draw();
  };
  /** There the keyboard has a key of its own that puts it away. */
  const leave = ({ relatedTarget }: FocusEvent) => {
    if (isIOS() && screen.isConnected && !relatedTarget) done();
  };
  render(
    html`
      ${titleBar(
        text('template', 'PDX_SID_ENTER_TEXT'),
        iconButton(closeIcon, text('global', 'COM_SID_CANCEL'), close),
        html`<button type="button" id="editTxtDoneBtnId" class="barButton" active-class="true" @click=${done}>${text('index', 'COM_SID_DONE')}</button>`,
      )}
      <textarea id="txtEditAreaId" aria-label=${text('template', 'PDX_SID_ENTER_TEXT')} .value=${present} @blur=${leave}></textarea>`,
    screen,
  );
  document.body.append(screen);
  const uncover = coverScreen(screen, close);
  const box = screen.querySelector('textarea');
  if (!box) return;
  keepNameClean(box, 'designText', () => undefined);
  box.focus();
}
