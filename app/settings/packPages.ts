import { html, nothing, type TemplateResult } from 'lit-html';
import { unsafeSVG } from 'lit-html/directives/unsafe-svg.js';
import hereIcon from 'lucide-static/icons/check.svg?raw';
import failedIcon from 'lucide-static/icons/circle-alert.svg?raw';
import downloadIcon from 'lucide-static/icons/download.svg?raw';
import deleteIcon from 'lucide-static/icons/trash-2.svg?raw';
import cancelIcon from 'lucide-static/icons/x.svg?raw';
import { type Font, formatFontName } from '../../base/model/fonts';
import type { TextKey } from '../../base/model/textKeys';
import { text } from '../../base/model/texts';
import { iconButton } from '../common/widgets/titleBar';
import { elementPacks, fontPacks, type Pack } from '../data/packs';
import {
  cancelDownload,
  deleteFont,
  deletePack,
  downloadedFonts,
  isHere,
  leavePacks,
  startDownload,
} from './downloading';
import { pageFrame } from './pageFrame';
import { openPage, type SettingsScreen } from './settingsScreen';

const isFont = ({ DesignElementsType }: Pack) => DesignElementsType === 'FONT';
const deleteLabel = (name: string) => `${text('Schedule', 'IDS_BTN_DELETE')}: ${name}`;

/** What can be done with a pack now, or how its download has just ended. */
function packControl(screen: SettingsScreen, pack: Pack, name: string): TemplateResult {
  const { id, ended } = screen.downloading;
  const tick = html`<span class="mark com_icon">${unsafeSVG(hereIcon)}</span>`;
  if (ended?.id === pack.id)
    return ended.sign === 'done' ? tick : html`<span class="err_icon">${unsafeSVG(failedIcon)}</span>`;
  if (id === pack.id)
    return iconButton(cancelIcon, `${text('global', 'COM_SID_CANCEL')}: ${name}`, () =>
      cancelDownload(screen),
    );
  const look = id === undefined ? '' : 'icon-disabled';
  if (!isHere(pack)) return iconButton(downloadIcon, name, () => startDownload(screen, pack, name), look);
  // Fonts go one by one.
  if (isFont(pack)) return tick;
  return iconButton(deleteIcon, deleteLabel(name), () => deletePack(screen, pack), look);
}

const hereMark = html`<span class="here">${unsafeSVG(hereIcon)}</span>`;

function packRow(screen: SettingsScreen, pack: Pack, name: string): TemplateResult {
  const { id, progress } = screen.downloading;
  const isComing = id === pack.id;
  return html`
    ${isComing ? html`<span class="sent" style="width: ${progress}%"></span>` : nothing}
    <span class="name">${name} ${isHere(pack) && !isFont(pack) ? hereMark : nothing}</span>
    ${isComing ? html`<output>${progress} %</output>` : nothing}
    ${packControl(screen, pack, name)}`;
}

const setNames: Record<string, TextKey<'Settings'>> = {
  BG_CLASSIC: 'PDX_SID_CLASSIC',
  BG_MODERN: 'PDX_SID_MODERN',
  BG_VINTAGE: 'PDX_SID_VINTAGE',
};

function nameOf({ DesignElementsType }: Pack): string {
  const set = setNames[DesignElementsType];
  if (set) return `${text('Settings', 'PDX_SID_MIX_BACKGROUND_IMAGES')}(${text('Settings', set)})`;
  return DesignElementsType === 'TEMPLATE'
    ? text('template', 'COM_LFD_SID_TEMPLATES_KR_TEMPLATE')
    : text('Settings', 'IDS_WEATHER_IMAGE');
}

export const elementPage = (screen: SettingsScreen): TemplateResult =>
  pageFrame(
    text('Settings', 'PDX_SID_DESIGN_ELEMENTS'),
    html`
      <p class="guide">${text('Settings', 'PDX_SID_DOWN_MORE_DESIGN_TEMPLATE')}</p>
      <ul class="cards">
        ${elementPacks().map((pack) => html`<li class="card row">${packRow(screen, pack, nameOf(pack))}</li>`)}
      </ul>`,
  );

function fontRow(screen: SettingsScreen, pack: Pack, { family, path }: Font): TemplateResult {
  const name = formatFontName(family);
  const look = screen.downloading.id === undefined ? '' : 'icon-disabled';
  return html`
    <li class="row">
      <span class="name" style="font-family: ${JSON.stringify(family)}">${name}</span>
      ${iconButton(deleteIcon, deleteLabel(name), () => deleteFont(screen, pack, path), look)}
    </li>`;
}

export function fontPage(screen: SettingsScreen): TemplateResult {
  const [pack] = fontPacks();
  return pageFrame(
    text('Settings', 'IDS_FONT_TEXT'),
    html`
      <p class="guide">${text('Settings', 'PDX_SID_DOWNLOAD_MORE_FONTS_HERE')}</p>
      ${
        pack
          ? html`
              <section class="card">
                <div class="card row">${packRow(screen, pack, text('Settings', 'PDX_SID_ENGLISH_FONTS'))}</div>
                <ul class="fonts">${downloadedFonts().map((font) => fontRow(screen, pack, font))}</ul>
              </section>`
          : nothing
      }
      <button type="button" id="disclaimerID" class="link" @click=${() => leavePacks(screen, () => openPage(screen, 'fontLicense'))}>
        ${text('Settings', 'PDX_SID_ABOUT_FONT_LICENSE')}
      </button>`,
  );
}
