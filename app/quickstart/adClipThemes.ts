import { html, type TemplateResult } from 'lit-html';
import { classMap } from 'lit-html/directives/class-map.js';
import closeIcon from 'lucide-static/icons/x.svg?raw';
import { themes } from '../../base/model/constants';
import type { TextKey } from '../../base/model/textKeys';
import { text } from '../../base/model/texts';
import type { ThemeLimits } from '../../phone/contract/adClip';
import { logError } from '../common/logger';
import { openView } from '../common/place';
import { mAdclipManager } from '../common/plugins/adclipManager';
import { resourceAddress } from '../common/resources';
import { getLocalStorageValue, setLocalStorageValue, setSessionStorageValue } from '../common/stores';
import { showToast } from '../common/toast';
import { stepBar } from '../common/widgets/stepBar';
import { iconButton, titleBar } from '../common/widgets/titleBar';
import { gotoAdClipPage } from './ways';

interface Theme {
  /** what is kept of the user's choice */
  id: string;
  number: number;
  name: TextKey<'QuickStart'>;
  /** stands in the names of its pictures */
  short: string;
}

const choices: [Theme, ...Theme[]] = [
  { id: 'Choice1', number: themes.MODERN, name: 'PDX_SID_MODERN', short: 'md' },
  { id: 'Choice2', number: themes.SPORTY, name: 'PDX_SID_SPORTY', short: 'sp' },
  { id: 'Choice3', number: themes.VIVID, name: 'PDX_SID_VIVID', short: 'vid' },
];

const previewPictures = [1, 2, 3, 4];
const previewTime = 2000;
/** Of letters of the usual size so many fit below a tile. */
const longestName = 11;
const picture = (name: string) => resourceAddress(`img/home/${name}.png`);

/** The choice of a theme for an ad clip, with a preview of each. */
export function adClipThemes(redraw: () => void) {
  const chooser = {
    close: undefined as (() => void) | undefined,
    theme: undefined as Theme | undefined,
    /** the phone can make clips of the chosen theme */
    isThemeAva: false,
    /** it has said that it can't */
    isRefused: false,
    shown: 0,
  };
  let adClipThemeInterval: ReturnType<typeof setInterval> | undefined;

  const stopThemePreview = () => clearInterval(adClipThemeInterval);
  const startThemePreview = () => {
    stopThemePreview();
    chooser.shown = 0;
    adClipThemeInterval = setInterval(() => {
      chooser.shown = (chooser.shown + 1) % previewPictures.length;
      redraw();
    }, previewTime);
  };
  const resetThemeData = () => {
    chooser.isThemeAva = false;
    chooser.isRefused = false;
    setSessionStorageValue('themeInfo', 'null');
  };
  /** Asks whether the phone has the theme. The answer counts only while the theme is still the chosen one. */
  const fillThemeData = async (theme: Theme) => {
    resetThemeData();
    try {
      const limits = await mAdclipManager.getThemeLimitInfo(theme.number);
      if (chooser.theme !== theme) return;
      chooser.isRefused = (JSON.parse(limits) as ThemeLimits).minImgNo === -1;
      if (chooser.isRefused) return;
      chooser.isThemeAva = true;
      setSessionStorageValue('themeInfo', limits);
      setSessionStorageValue('themeNo', theme.number);
      redraw();
    } catch (error) {
      logError((error as Error).message, 'fillThemeData');
    }
  };
  const selThemeChoice = (theme: Theme) => {
    setLocalStorageValue('choice', theme.id);
    chooser.theme = theme;
    startThemePreview();
    fillThemeData(theme);
    redraw();
  };
  const showQuickStartpage = () => {
    stopThemePreview();
    chooser.close = undefined;
    redraw();
  };

  const tile = (theme: Theme) => {
    const isChosen = chooser.theme === theme;
    return html`
      <button type="button" id=${theme.id} class=${classMap({ theme: true, chosen: isChosen })}
        aria-pressed=${isChosen} @click=${() => selThemeChoice(theme)}>
        <img src=${picture(`img_theme_${theme.short}`)} alt="">${text('QuickStart', theme.name)}
      </button>`;
  };
  const preview = () => {
    const { short } = chooser.theme ?? choices[0];
    return previewPictures.map(
      (number, index) => html`
        <img src=${picture(`img_${short}_0${number}`)} class=${index === chooser.shown ? 'shown' : ''} alt="">`,
    );
  };

  const hasLongName = () => choices.some(({ name }) => text('QuickStart', name).length > longestName);

  resetThemeData();
  return {
    isOpen: () => chooser.close !== undefined,

    /** Opens the chooser with the theme of the last visit, or with the first. */
    showadClipPage(isReturn: boolean): void {
      chooser.close = openView(showQuickStartpage);
      const last = isReturn && choices.find(({ id }) => id === getLocalStorageValue('choice'));
      selThemeChoice(last || choices[0]);
    },

    view: (): TemplateResult => html`
      <section class="layer themes">
        ${titleBar(
          text('QuickStart', 'PDX_SID_AD_CLIP'),
          iconButton(closeIcon, text('Send', 'COM_TV_SID_HOME'), () => chooser.close?.()),
        )}
        ${stepBar(1, {
          go: () => {
            if (chooser.isThemeAva) gotoAdClipPage();
            else if (chooser.isRefused) showToast(text('Settings', 'PDW_SID_NOT_SUPOORT'));
          },
          look: chooser.isThemeAva ? '' : 'disabled',
        })}
        <div class="themeChoice">
          <h2>${text('QuickStart', 'PDX_SID_WHICH_THEM_PREFER_YOUR_CLIP')}</h2>
          <div class="preview">${preview()}</div>
          <div class=${hasLongName() ? 'themeTiles long' : 'themeTiles'}>${choices.map(tile)}</div>
        </div>
      </section>`,
  };
}
