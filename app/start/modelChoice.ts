import { html, nothing, render } from 'lit-html';
import { live } from 'lit-html/directives/live.js';
import helpIcon from 'lucide-static/icons/circle-question-mark.svg?raw';
import closeIcon from 'lucide-static/icons/x.svg?raw';
import { fillPlaceholder, text } from '../../base/model/texts';
import { setActivePlayerType } from '../common/choosePlayerType';
import { isIOS } from '../common/device';
import { focusHeading, openView } from '../common/place';
import { getActivePlayerType } from '../common/playerType';
import { autoFontSize } from '../common/widgets/fontFitting';
import { iconButton, titleBar } from '../common/widgets/titleBar';
import { displayPicture, menuKeyPicture } from './displayPicture';
import { choiceOf, chosenType, type ModelChoice, modelRows, modelSeries, ratios } from './model/modelRows';

/**
 * Asks for the kind of display. `hasBegun` tells that the user has pressed OK, `chosen` that the type is stored. The
 * present type is marked when the user comes to change it.
 */
export function showModelSelection(
  main: HTMLElement,
  isChange: boolean,
  { hasBegun, chosen }: { hasBegun(): void; chosen(): void },
): void {
  const choice: ModelChoice = isChange ? choiceOf(getActivePlayerType()) : { ratio: '16:9' };
  let closeHelp: (() => void) | undefined;
  let isBusy = false;

  const choose = (part: Partial<ModelChoice>) => {
    Object.assign(choice, part);
    draw();
  };
  const openHelp = () => {
    closeHelp = openView(() => {
      closeHelp = undefined;
      draw();
    });
    draw();
  };
  const confirm = async () => {
    const wanted = chosenType(choice);
    if (!wanted || isBusy) return;
    isBusy = true;
    hasBegun();
    const isStored = await setActivePlayerType(wanted.type);
    isBusy = false;
    if (isStored) chosen();
  };

  const option = (group: string, name: string, isChosen: boolean, chosenNow: () => void) => html`
    <label class="option">
      <input type="radio" class="radio" name=${group} .checked=${live(isChosen)} @change=${chosenNow}><span>${name}</span>
    </label>`;

  const drawList = () => {
    const { row, ratio } = choice;
    const wanted = chosenType(choice);
    const series =
      wanted && fillPlaceholder(text('index', 'PDW_SID_MIX_SERIES'), 'A', modelSeries[wanted.series]);
    const hasRatio = row !== undefined && Object.keys(row.types).length > 1;
    return html`
      <div class="modelIntro">
        <div class="modelHeading"><h2>${text('index', 'PDW_SID_SELELCT_ISGNAGE_MODEL')}</h2></div>
        ${text('index', 'PDW_SID_OPTION_OPTIMIZED_SELECTED_MENU')
          .split(/<br ?\/?>/)
          .map((sentence) => html`<p>${sentence}</p>`)}
      </div>
      <div class="card modelPicture">
        ${
          wanted
            ? displayPicture(wanted.series)
            : html`<p class="chooseFirst">${text('index', 'PDX_SID_SELELCT_MODEL_TYPE')}</p>`
        }
        <p class="series" aria-live="polite">${series ?? nothing}</p>
        <div class="ratios" role="radiogroup" ?hidden=${!hasRatio}>
          ${ratios.map((name) => option('ratio', name, ratio === name, () => choose({ ratio: name })))}
        </div>
      </div>
      <div class="card models" role="radiogroup" aria-label=${text('Settings', 'COM_TV_MODEL')}>
        ${modelRows.map((model) => option('model', model.name, row === model, () => choose({ row: model })))}
      </div>
      <footer class="foot">
        <button type="button" class="button" ?disabled=${!wanted} @click=${confirm}>
          ${text('Schedule', 'COM_SID_OK')}
        </button>
      </footer>`;
  };

  const drawHelp = () => html`
    <div class="modelHelp">
      <h2>${text('index', 'PDW_SID_HOW_CEHCK_SIGNAGE_MODEL')}</h2>
      ${menuKeyPicture()}
      <ol>
        <li>${text('index', 'PDX_SID_TURN_SIGNAGE_PRESS_MENU_REMOTE')}</li>
        <li>${text('index', 'PDX_SID_SELECT_PATH_CHECK_MOEL_CODE_PRODUCT_INFO')}</li>
      </ol>
    </div>`;

  const draw = () => {
    const close = closeHelp && iconButton(closeIcon, text('Schedule', 'COM_SID_OK'), closeHelp);
    const help = iconButton(helpIcon, text('index', 'PDW_SID_HOW_CEHCK_SIGNAGE_MODEL'), openHelp);
    render(
      html`
        <div class="modelView">
          ${titleBar(text('Settings', 'COM_TV_MODEL'), close, close ? undefined : help)}
          ${close ? drawHelp() : drawList()}
        </div>`,
      main,
    );
    const heading = main.querySelector<HTMLElement>('.modelHeading');
    if (!heading) return;
    heading.style.height = '';
    const maxFontPixels = Number.parseFloat(getComputedStyle(heading).fontSize);
    autoFontSize(heading, { maxFontPixels, minFontPixels: isIOS() ? 12 : 17 });
    // What is still too long takes a second line.
    heading.style.height = 'auto';
  };

  draw();
  focusHeading();
}
