import { html, type TemplateResult } from 'lit-html';
import {
  REGION_CANADA,
  REGION_KOREA,
  REGION_MEXICO,
  REGION_OTHERS,
  REGION_US,
} from '../../common/model/constants';
import { JVX_MODEL } from '../../common/model/playerTypes';
import type { TextKey } from '../../common/model/textKeys';
import { text } from '../../common/model/texts';
import { getSourceIconPath, setInputSrcRegion } from '../actions/sources';
import type { Editor } from '../canvas/editor';
import { getIpSrcName, getRegionArray } from '../model/values';

const regions: [region: string, name: TextKey<'template'>][] = [
  [REGION_OTHERS, 'COM_SID_COUNTRY_OTHERS'],
  [REGION_US, 'COM_SID_UNITED_STATES'],
  [REGION_CANADA, 'COM_SID_COUNTRY_CANADA'],
  [REGION_MEXICO, 'COM_TV_SID_COUNTRY_MEXICO'],
  [REGION_KOREA, 'COM_TV_SID_KOREA'],
];

/** All input sources, in the order of their menu. */
const allSources = [18, 7, 11, 17, 2, 3, 14, 1, 4];

/** The display's inputs. The oldest displays have other ones in each region. */
export function sourceMenu(editor: Editor): TemplateResult {
  const { design } = editor;
  const isRegional = design.modelType === JVX_MODEL;
  const choose = ({ target }: Event) => setInputSrcRegion(editor, (target as HTMLSelectElement).value);
  const choice = () => html`
    <select class="choice customdropDownDiv" @change=${choose} aria-label=${text('template', 'COM_SID_SOURCE')}>
      ${regions.map(([region, name]) => html`<option value=${region} ?selected=${region === design.inputSrcRegion}>${text('template', name)}</option>`)}
    </select>`;
  return html`
    <header class="sheetHead">${isRegional ? choice() : html`<h2>${text('template', 'COM_SID_SOURCE')}</h2>`}</header>
    <div class="sheetBody">
      <div id="sourceMenuScrollArea2" class="tiles sources">
        ${(isRegional ? getRegionArray(design.inputSrcRegion) : allSources).map(
          (source) => html`
            <button type="button" class="tile sourceMenuDiv drag_sourceMenuDiv" sourceId=${source}>
              <img src=${getSourceIconPath(source)} alt="" draggable="false">
              <span>${getIpSrcName(source)}</span>
            </button>`,
        )}
      </div>
    </div>`;
}
