import { html, nothing, type TemplateResult } from 'lit-html';
import closeIcon from 'lucide-static/icons/x.svg?raw';
import { Category, LANDSCAPE, PORTRAIT } from '../../base/model/constants';
import type { TextKey } from '../../base/model/textKeys';
import { text } from '../../base/model/texts';
import { openView } from '../common/place';
import { resourceAddress } from '../common/resources';
import { getLocalStorageValue, setLocalStorageValue } from '../common/stores';
import { showToast } from '../common/toast';
import { stepBar } from '../common/widgets/stepBar';
import { iconButton, titleBar } from '../common/widgets/titleBar';
import { gotoTemplatePage } from './ways';

const categories: [code: string, name: TextKey<'QuickStart'>, picture: string][] = [
  [Category.MENUBOARD, 'COM_LFD_SID_MENU_BOARD', 'thumb_category_menuboard'],
  [Category.LIVETV, 'PDX_SID_LIVE_TV_VIDEOS', 'thumb_category_livetv'],
  [Category.SLIDESHOW, 'COM_SID_SLIDESHOW', 'thumb_category_slideshow'],
  [Category.PROMOTION, 'PDX_SID_PROMOTION', 'thumb_category_promotion'],
  [Category.INFORMATION, 'COM_IDS_MODE_INFORMATION', 'thumb_category_information'],
];

const start = { CATEGORY_SELECTED: Category.CUSTOM as string, ORIENTATION_SELECTED: String(LANDSCAPE) };

/** Quick Start: what to make, and the first time also in which orientation; then the editor opens. */
export function quickStartWizard(redraw: () => void) {
  const wizard = { ...start, step: undefined as 'category' | 'orientation' | undefined };

  const show = (step: typeof wizard.step) => {
    wizard.step = step;
    redraw();
  };
  let closeCategories = () => {};
  let closeOrientations = () => {};
  const openEditor = () => gotoTemplatePage(wizard.CATEGORY_SELECTED, wizard.ORIENTATION_SELECTED);

  const selectCategoryType = (category: string) => {
    wizard.CATEGORY_SELECTED = category;
    const known = getLocalStorageValue('orientationType');
    if (!known) {
      closeOrientations = openView(() => show('category'));
      show('orientation');
      return;
    }
    wizard.ORIENTATION_SELECTED = known;
    openEditor();
  };
  const selectOrientation = (orientation: number) => {
    wizard.ORIENTATION_SELECTED = String(orientation);
    setLocalStorageValue('orientationType', orientation);
    openEditor();
  };
  const askForOrientation = () => showToast(text('template', 'PDX_SID_CHOOSE_TEMPLATE_ORIENTATION_FIRST'));
  const closeBtnClick = () => {
    Object.assign(wizard, start);
    closeOrientations();
    closeCategories();
  };

  const drawCategories = () => html`
    <h2>${text('QuickStart', 'PDX_SID_WHAT_WANT_CREATE')}</h2>
    <div class="categories">
      ${categories.map(
        ([code, name, picture]) => html`
          <button type="button" class="card category" active-class="true" @click=${() => selectCategoryType(code)}>
            <img src=${resourceAddress(`img/home/${picture}.png`)} alt="">
            <span>${text('QuickStart', name)}</span>
          </button>`,
      )}
    </div>`;
  const tile = (orientation: number, name: string, look: string) => html`
    <button type="button" class="card orientation" active-class="true"
      @click=${() => selectOrientation(orientation)}>
      <span class=${look}></span>${name}
    </button>`;
  const drawOrientations = () => html`
    <h2>${text('QuickStart', 'PDX_SID_CHOOSE_ORIENTAITON_TEMPLATE')}</h2>
    <div class="orientations">
      ${tile(PORTRAIT, text('QuickStart', 'COM_IDS_TXT_SETUP_OSD_ROTATION_PORTRAIT'), 'portraitDisplay')}
      ${tile(LANDSCAPE, text('QuickStart', 'COM_IDS_TXT_SETUP_OSD_ROTATION_LANDSCAPE'), 'landscapeDisplay')}
    </div>`;

  return {
    isOpen: () => wizard.step !== undefined,

    /** Opens the wizard, with the choices of an earlier visit if there are any. */
    open(choices: Partial<typeof start> = {}): void {
      Object.assign(wizard, choices);
      closeCategories = openView(() => show(undefined));
      show('category');
    },

    view: (): TemplateResult => html`
      <section class="layer wizard">
        ${titleBar(text('QuickStart', 'COM_BDP_SID_QUICK_START_TEXT_KR_START'), iconButton(closeIcon, text('Send', 'COM_TV_SID_HOME'), closeBtnClick))}
        ${wizard.step === 'orientation' ? stepBar(1, { go: askForOrientation, look: 'disabled' }) : nothing}
        <div class="wizardStep">${wizard.step === 'orientation' ? drawOrientations() : drawCategories()}</div>
      </section>`,
  };
}
