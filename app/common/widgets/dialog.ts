import { html, nothing, render } from 'lit-html';
import { text } from '../../../base/model/texts';
import { touchDone } from '../../../base/touch/touchDone';
import { coverGallery, isGalleryOpen } from '../gallery';
import { getLocaleSessionValue } from '../language';
import { calPopUpDim, type DialogSize } from '../model/dialogSize';
import type { WidgetContent } from './content';
import { coverScreen } from './cover';
import { getRightFontSize } from './fontFitting';
import { type NameDialog, startNameField } from './nameField';
import './dialog.css';

export interface DialogButton {
  btntxt: WidgetContent;
  /** Runs once the dialog is closed; every button closes it. */
  callback?: () => void;
}

/** Dialogs of which the widget knows more than what is in them. */
export type DialogIdentifier = '' | 'Wi-Fi' | 'addElmInFrmPop' | 'invalidURL' | NameDialog;

const hasNameField = (identifier: DialogIdentifier): identifier is NameDialog =>
  !['', 'Wi-Fi', 'addElmInFrmPop', 'invalidURL'].includes(identifier);

const backdropId = '_genericPopUpId';
const callbackDelay = 50;
/** Where the box stands while the soft keyboard covers the lower part of the screen. */
const liftedTop = '5%';

/** The screen's one dialog. */
const dialog = {
  identifier: '' as DialogIdentifier,
  /** takes the shown dialog off the screen */
  uncover: undefined as (() => void) | undefined,
  /** The box's top without a keyboard. */
  popupTopPos: '30%',
  isLifted: false,
};

const backdrop = () => document.getElementById(backdropId);
const part = (selector: string) => document.querySelector<HTMLElement>(`#${backdropId} ${selector}`);
const footerButtons = () => [...document.querySelectorAll<HTMLElement>(`#${backdropId} .popUpBtnCls`)];

function placeBox(): void {
  part('.popUpMainInnerCls')?.style.setProperty('top', dialog.isLifted ? liftedTop : dialog.popupTopPos);
}

/** Some languages have long words for what the buttons of two dialogs say. */
function hasSmallLetters(index: number): boolean {
  if (dialog.identifier === 'Wi-Fi') return index === 0;
  return (
    dialog.identifier === 'addElmInFrmPop' &&
    ['ru', 'de', 'pt'].includes(getLocaleSessionValue()) &&
    part('#PopUpBtn_1')?.textContent === text('global', 'IDS_BTN_ADD')
  );
}

function sizeButtons({ fontSize, buttonWidths }: DialogSize): void {
  const buttons = footerButtons();
  const wanted = (index: number) => (hasSmallLetters(index) ? Math.round(0.87 * fontSize) : fontSize);
  for (const [index, button] of buttons.entries()) {
    const width = buttonWidths[index];
    button.style.width = width === undefined ? '' : `${width}px`;
    button.style.fontSize = `${wanted(index)}px`;
  }
  // One text that is too long makes the letters of all buttons smaller: they stay a row of equals.
  let limit = fontSize;
  for (const [index, button] of buttons.entries()) {
    const fitting = getRightFontSize(button);
    if (fitting < wanted(index)) limit = Math.min(limit, fitting);
  }
  for (const [index, button] of buttons.entries())
    button.style.fontSize = `${Math.min(limit, wanted(index))}px`;
}

/** Sizes the shown dialog. What `fill` does may still change the content's height. */
function layOut(fill?: () => void): void {
  const box = part('.popUpMainInnerCls');
  const content = part('.popUpContInnerCls');
  if (!box || !content) return;
  const buttonCount = footerButtons().length;
  const calculate = (contentNeed: number) =>
    calPopUpDim({ w: innerWidth, h: innerHeight }, buttonCount, contentNeed, isGalleryOpen());
  const setSizes = (sizes: Record<string, number>) => {
    for (const [name, size] of Object.entries(sizes)) box.style.setProperty(`--${name}`, `${size}px`);
  };

  const size = calculate(0);
  const { width, left, padding, fontSize, buttonHeight } = size;
  setSizes({ width, left, padding, 'font-size': fontSize, 'button-height': buttonHeight });
  sizeButtons(size);
  fill?.();
  const { contentHeight, top } = calculate(content.offsetHeight);
  setSizes({ 'content-height': contentHeight });
  dialog.popupTopPos = `${top}px`;
  placeBox();
}

function press(event: Event, callback: DialogButton['callback']): void {
  event.stopPropagation();
  genericPopUpObj.hidePopUp();
  // By then another dialog may be open, which this one must not close.
  if (callback && callback !== closeGenericPopUp) setTimeout(callback, callbackDelay);
}

/** The modal dialog: make it, fill it, give it its buttons, show it. */
export const genericPopUpObj = {
  /** Starts a new dialog in place of the last. The header is for screen readers alone. */
  createPopUp(header: string, type: 'Type1' | 'Type2', identifier: DialogIdentifier = ''): void {
    dialog.uncover?.();
    Object.assign(dialog, { identifier, uncover: undefined });
    backdrop()?.remove();
    const created = document.createElement('div');
    created.id = backdropId;
    created.className = 'popUpParentCls';
    created.dataset.type = type;
    created.hidden = true;
    created.role = 'dialog';
    created.ariaModal = 'true';
    created.setAttribute(header ? 'aria-label' : 'aria-labelledby', header || '_popUpContDivId');
    render(
      html`
        <div class="popUpMainInnerCls">
          <div class="popUpContentCls"><div id="_popUpContDivId" class="popUpContInnerCls"></div></div>
          <div id="_popUpFooterDivId" class="popUpFooterCls"></div>
        </div>`,
      created,
    );
    document.body.append(created);
  },

  /** Fills the dialog, an item a line. */
  appendHTMLData(items: WidgetContent[]): void {
    const content = part('.popUpContInnerCls');
    const lines = items.map((item, index) => html`${index > 0 ? html`<br>` : nothing}${item}`);
    if (content) render(lines, content);
  },

  addFooterBtns(buttons: DialogButton[]): void {
    const footer = part('.popUpFooterCls');
    const shown = buttons.map(
      ({ btntxt, callback }, index) => html`
        <button type="button" id=${`PopUpBtn_${index}`} class="genericBtnCls popUpBtnCls" active-class="true"
          @tap=${(event: Event) => event.stopPropagation()}
          @click=${(event: Event) => press(event, callback)}>${btntxt}</button>`,
    );
    if (footer) render(shown, footer);
  },

  showPopUp(): void {
    const shown = backdrop();
    if (!shown) return;
    const { identifier } = dialog;
    shown.hidden = false;
    dialog.uncover?.();
    dialog.uncover = coverScreen(shown, closeGenericPopUp, layOut);
    part('#PopUpBtn_0')?.focus();
    layOut(() => {
      if (hasNameField(identifier)) startNameField(identifier, shown, part('#PopUpBtn_1'));
    });
    coverGallery(true);
  },

  /** Closes the dialog without running a button's callback. */
  hidePopUp(): void {
    if (!dialog.uncover) return;
    const shown = backdrop();
    if (shown) shown.hidden = true;
    dialog.uncover();
    dialog.uncover = undefined;
    coverGallery(false);
  },

  isPopUpVisible: (): boolean => dialog.uncover !== undefined,
};

export function closeGenericPopUp(): void {
  genericPopUpObj.hidePopUp();
}

/** Shows a dialog with a question and its answers. */
export function ask(
  question: WidgetContent,
  answers: DialogButton[],
  { header = '', identifier }: { header?: string; identifier?: DialogIdentifier } = {},
): void {
  genericPopUpObj.createPopUp(header, 'Type1', identifier);
  genericPopUpObj.appendHTMLData([question]);
  genericPopUpObj.addFooterBtns(answers);
  genericPopUpObj.showPopUp();
}

/** A notice with one button that closes it. */
export function genericOkPopUP(
  type: 'Type1' | 'Type2',
  header: string,
  buttonText: string,
  messages: WidgetContent[],
): void {
  genericPopUpObj.createPopUp(header, type);
  genericPopUpObj.appendHTMLData(messages);
  genericPopUpObj.addFooterBtns([{ btntxt: buttonText }]);
  genericPopUpObj.showPopUp();
}

/** Tells something that stays until the user has read it. */
export function showMessage(message: WidgetContent): void {
  genericOkPopUP('Type1', '', text('global', 'COM_SID_OK'), [message]);
}

/** A question that is answered with yes or no. */
export function genericYesNoPopUp(
  question: WidgetContent,
  yes: () => void,
  no: () => void = closeGenericPopUp,
): void {
  ask(question, [
    { btntxt: text('index', 'COM_TV_SID_NO'), callback: no },
    { btntxt: text('index', 'COM_TV_SID_YES'), callback: yes },
  ]);
}

/** Moves the dialog out of the way of the soft keyboard, and back; made for `registerKeyboardObserver`. */
export async function shiftRenamePopUp(isKeyboardShown: boolean): Promise<void> {
  dialog.isLifted = isKeyboardShown;
  // The touch that takes the focus off the field is on its way to a button.
  if (!isKeyboardShown) await touchDone();
  placeBox();
}
