import { html, render } from 'lit-html';
import { unsafeSVG } from 'lit-html/directives/unsafe-svg.js';
import helpIcon from 'lucide-static/icons/circle-question-mark.svg?raw';
import { coachMarkData, type HelpCallout, LINEGAP } from '../../../base/model/helpCallouts';
import { coachMarkBGData, type HelpLabel } from '../../../base/model/helpLabels';
import type { HelpBox } from '../../../base/model/helpMessages';
import { type HelpStep, helpSteps } from '../../../base/model/helpSteps';
import { text } from '../../../base/model/texts';
import { onTap } from '../../../base/touch/fingers';
import { deviceType, isIOS } from '../device';
import { setGalleryAside } from '../gallery';
import { logError } from '../logger';
import { mUiHandler } from '../plugins/uiHandler';
import { coverScreen } from './cover';
import './help.css';

const rootId = '_coachmarkpopUpId';
const panelId = 'coachmarkpopUpMainInnerId';
const closeMarkId = 'closeBtnID';

/** The screen's help. */
const shownHelp = {
  /** brings the phone's gallery back, which lay where the help is */
  restoreGallery: undefined as (() => void) | undefined,
  /** takes the shown help off the screen */
  uncover: undefined as (() => void) | undefined,
};

function ask(request: Promise<unknown>): void {
  request.catch((error: Error) => logError(error.message, 'help'));
}

const place = ([left, top, width, height]: HelpBox) =>
  `left: ${left}%; top: ${top}%; width: ${width}%; height: ${height}%`;

const drawLabel = ({ content, box, color, fontSize, align }: HelpLabel) => html`
  <div class="helpLabel" aria-hidden="true"
    style="${place(box)}; color: ${color}; font-size: ${fontSize}px; text-align: ${align}">
    <span>${content(isIOS())}</span>
  </div>`;

const drawCallout = ({ headline, explanation, box, align }: HelpCallout) => html`
  <div class="helpCallout ${align}" style=${place(box)}>
    <div><h2>${headline(isIOS())}</h2><p>${explanation(isIOS())}</p></div>
  </div>`;

function drawPanel(step: HelpStep) {
  const picture = `coachmark_bg_${String(helpSteps[step].number).padStart(2, '0')}.png`;
  return html`
    <div id=${panelId} class=${deviceType === 'iPhone' ? 'smallHelp' : ''}
      style="--line-gap: ${LINEGAP}cqh; background-image: url('../resource/img/coach_mark/${picture}')">
      <button type="button" id=${closeMarkId} active-class="true" aria-label=${text('global', 'COM_SID_OK')}>
        ${unsafeSVG(helpIcon)}
      </button>
      ${coachMarkBGData[step].map(drawLabel)}
      ${coachMarkData[step].map(drawCallout)}
    </div>`;
}

/** How far the line of a text reaches beyond its letters, in pixels. */
const leading = 3;

/** A text of the screen steps back where a callout would cover it. */
function clearLabels(): void {
  const boxes = (part: string) =>
    [...document.querySelectorAll<HTMLElement>(`#${rootId} ${part}`)].map(
      (element) => [element, element.getBoundingClientRect()] as const,
    );
  const callouts = boxes('.helpCallout > div');
  for (const [label, { left, top, right, bottom }] of boxes('.helpLabel > span')) {
    const isCovered = callouts.some(
      ([, callout]) =>
        callout.left < right &&
        callout.right > left &&
        callout.top < bottom - leading &&
        callout.bottom > top + leading,
    );
    label.style.visibility = isCovered ? 'hidden' : '';
  }
}

/** The help over the whole screen: a picture of the screen, its own texts, and callouts. Any tap closes it. */
export const coachmarkPopUpObj = {
  createPopUp(step: HelpStep): void {
    shownHelp.uncover?.();
    shownHelp.uncover = undefined;
    document.getElementById(rootId)?.remove();

    shownHelp.restoreGallery ??= setGalleryAside();

    const root = document.createElement('div');
    root.id = rootId;
    root.hidden = true;
    root.role = 'dialog';
    root.ariaModal = 'true';
    root.setAttribute('aria-labelledby', panelId);
    onTap(root, `#${panelId}`, () => coachmarkPopUpObj.hidePopUp());
    // These listeners come after the one above: the touch ends here, for the screen below too.
    for (const type of ['tap', 'click'])
      root.addEventListener(type, (event) => {
        event.stopPropagation();
        event.preventDefault();
      });
    render(drawPanel(step), root);
    document.body.append(root);
  },

  showPopUp(): void {
    const root = document.getElementById(rootId);
    if (!root) return;
    root.hidden = false;
    shownHelp.uncover = coverScreen(root, closeCoachmarkGenericPopUp, clearLabels);
    document.getElementById(closeMarkId)?.focus();
    clearLabels();
    document.fonts.ready.then(clearLabels);
    if (shownHelp.restoreGallery) ask(mUiHandler.addOverLay(true));
  },

  hidePopUp(): void {
    if (!shownHelp.uncover) return;
    shownHelp.uncover();
    shownHelp.uncover = undefined;
    document.getElementById(rootId)?.setAttribute('hidden', '');
    if (!shownHelp.restoreGallery) return;
    shownHelp.restoreGallery();
    shownHelp.restoreGallery = undefined;
    ask(mUiHandler.addOverLay(false));
  },

  isPopUpVisible: (): boolean => shownHelp.uncover !== undefined,
};

/** Explains the screen in the situation that it is in. */
export function HelpPopUp(step: HelpStep): void {
  coachmarkPopUpObj.createPopUp(step);
  coachmarkPopUpObj.showPopUp();
}

export function closeCoachmarkGenericPopUp(): void {
  coachmarkPopUpObj.hidePopUp();
}
