import { html, nothing, render } from 'lit-html';
import { unsafeSVG } from 'lit-html/directives/unsafe-svg.js';
import clipIcon from 'lucide-static/icons/clapperboard.svg?raw';
import tutorialIcon from 'lucide-static/icons/graduation-cap.svg?raw';
import customIcon from 'lucide-static/icons/pencil-ruler.svg?raw';
import settingsIcon from 'lucide-static/icons/settings.svg?raw';
import quickIcon from 'lucide-static/icons/wand-sparkles.svg?raw';
import { STRETCH_MODEL } from '../../base/model/playerTypes';
import { text } from '../../base/model/texts';
import { opened } from '../../phone/page/backKey';
import { closeApp } from '../../phone/page/closeApp';
import { logError } from '../common/logger';
import { getUrlVars, openScreen } from '../common/navigation';
import { openView } from '../common/place';
import { getActivePlayerType } from '../common/playerType';
import { mUtilityManager } from '../common/plugins/utilityManager';
import { resourceAddress } from '../common/resources';
import { startScreen } from '../common/startScreen';
import { setLocalStorageValue } from '../common/stores';
import { showToast } from '../common/toast';
import { busyWhile } from '../common/widgets/busyWhile';
import { iconButton, titleBar } from '../common/widgets/titleBar';
import { getScheduleInfo } from '../data/scheduleIndex';
import { getStoreInfo } from '../data/storeDatabase';
import { adClipThemes } from './adClipThemes';
import { quickStartWizard } from './quickStartWizard';
import { hasRoomForDesign, savedLists } from './savedLists';
import { tutorials } from './tutorials';
import { gotoTemplatePage } from './ways';

/** Within so many milliseconds a second press of the back key leaves the app. */
const exitTime = 3000;

/** Loads the lists, and the names of the fonts that came with the app: a newer one may have brought more. */
async function uploadListOnQuickStart(): Promise<void> {
  const loading = [
    getScheduleInfo(),
    getStoreInfo(),
    mUtilityManager.getAppResourceList('www/font').then((fonts) => setLocalStorageValue('fontList', fonts)),
  ];
  for (const result of await busyWhile(Promise.allSettled(loading), 200))
    if (result.status === 'rejected') logError(String(result.reason), 'uploadListOnQuickStart');
}

function start(main: HTMLElement): void {
  const query = getUrlVars();
  const hasQuickStart = getActivePlayerType() !== STRETCH_MODEL;
  let closeTutorials: (() => void) | undefined;
  let exitCounter = 0;

  const redraw = () => draw();
  const staysInApp = () => {
    exitCounter = 0;
  };
  const lists = savedLists(redraw, staysInApp);
  const wizard = quickStartWizard(redraw);
  const themes = adClipThemes(redraw);

  const openTutorials = () => {
    staysInApp();
    closeTutorials = openView(() => {
      closeTutorials = undefined;
      redraw();
    });
    redraw();
  };
  const quickstartBtnClick = () => {
    if (!hasRoomForDesign()) return;
    staysInApp();
    wizard.open();
  };
  const customDesign = () => {
    if (hasRoomForDesign()) gotoTemplatePage();
  };

  const way = (name: string, icon: string, title: string, action: () => void) => html`
    <button type="button" class="way ${name}" active-class="true" @click=${action}>
      ${unsafeSVG(icon)}<span>${title}</span>
    </button>`;
  const drawHome = () => html`
    <div class="home" ?inert=${lists.isPageOpen()}>
      ${titleBar(
        html`<img class="logo" src=${resourceAddress('img/logo.svg')} alt="Lumenfold">`,
        iconButton(tutorialIcon, text('QuickStart', 'COM_TV_SID_TUTORIAL'), openTutorials),
        iconButton(settingsIcon, text('QuickStart', 'COM_SID_SETTINGS'), () =>
          openScreen('settings/Settings'),
        ),
      )}
      <div class="intro">
        <h1>${text('QuickStart', 'PDX_SID_CREATE_YOUR_OWN_ADS')}</h1>
        ${hasQuickStart ? html`<p>${text('QuickStart', 'PDX_SID_QUICK_START_DESIGN_WIZRD')}</p>` : nothing}
        <p>${text('QuickStart', 'PDX_SID_CUSTOM_DESIGN_LET_MAKE_DESIGN_EDITING')}</p>
      </div>
      <div class="ways">
        ${
          hasQuickStart
            ? way(
                'quick',
                quickIcon,
                text('QuickStart', 'COM_BDP_SID_QUICK_START_TEXT_KR_START'),
                quickstartBtnClick,
              )
            : nothing
        }
        ${way('custom', customIcon, text('QuickStart', 'PDX_SID_CUSTOM_DESIGN').trim(), customDesign)}
        ${way('clip', clipIcon, text('QuickStart', 'PDX_SID_AD_CLIP'), () => themes.showadClipPage(false))}
      </div>
      ${
        lists.isEmpty()
          ? html`<img class="nothingYet" src=${resourceAddress('img/home/nothing_yet.png')} alt="">`
          : html`<div class="albums">${lists.rows()}</div>`
      }
    </div>
    ${lists.pages()}`;

  const draw = () => {
    const layer = closeTutorials
      ? tutorials(redraw, closeTutorials)
      : wizard.isOpen()
        ? wizard.view()
        : themes.isOpen()
          ? themes.view()
          : drawHome();
    render(layer, main);
  };

  opened(() => {
    if (exitCounter > 0) closeApp();
    else {
      exitCounter = 1;
      showToast(text('index', 'COM_PDX_SID_PRESS_AGAIN_TO_EXIT_THIS_APPLICATION'));
      setTimeout(staysInApp, exitTime);
    }
  });
  addEventListener('resize', redraw);

  const { category, orientation, showOption, isadClip } = query;
  draw();
  if (showOption === 'true' || (category && orientation))
    wizard.open({
      ...(category && { CATEGORY_SELECTED: category }),
      ...(orientation && { ORIENTATION_SELECTED: orientation }),
    });
  else if (isadClip === 'true') themes.showadClipPage(true);
}

startScreen(async () => {
  await uploadListOnQuickStart();
  const main = document.querySelector('main');
  if (main) start(main);
});
