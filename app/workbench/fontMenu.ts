import { html, type TemplateResult } from 'lit-html';
import { formatFontName } from '../../base/model/fonts';
import { text } from '../../base/model/texts';
import { pageFonts } from '../common/fonts';
import { dragHint } from './menus';

/** The fonts, each written in itself: one that is dragged onto the canvas becomes a text. */
export const fontMenu = (): TemplateResult => html`
  <header class="sheetHead"><h2>${text('template', 'COM_IDS_ELEM_TEXT')}</h2>${dragHint()}</header>
  <div class="sheetBody">
    <div id="showFontList" class="faces">
      ${pageFonts().map(
        ({ family }) => html`
          <button type="button" class="textMenuDivP textList" fontFamily=${family}
            style="font-family: ${JSON.stringify(family)}">${formatFontName(family)}</button>`,
      )}
    </div>
  </div>`;
