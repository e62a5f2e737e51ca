import { html, type TemplateResult } from 'lit-html';
import { unsafeSVG } from 'lit-html/directives/unsafe-svg.js';
import photosIcon from 'lucide-static/icons/images.svg?raw';
import { Category, LANDSCAPE, PORTRAIT } from '../../common/model/constants';
import { JVX_MODEL } from '../../common/model/playerTypes';
import { text } from '../../common/model/texts';
import { getActivePlayerType } from '../../common/playerType';
import { getLocalStorageValue } from '../../common/stores';
import { getSystemRootPath } from '../../common/systemRoot';
import { showFailure, showToast } from '../../common/toast';
import { showDesign } from '../actions/showDesign';
import { fillFramesFromImageUrl } from '../library/buildDesign';
import { loadLibrary, orientationButton } from '../menus/layouts';
import { FIXED_LAYOUT } from '../model/constants';
import { newDesign } from '../model/design';
import type { EditorScreen } from './editorScreen';
import { updateOrientation } from './orientation';

const needsPictures = (category: string) =>
  category === Category.PROMOTION || category === Category.SLIDESHOW;

/** Makes a design of what was chosen, or says what is missing. */
export async function leaveStepOne(screen: EditorScreen): Promise<void> {
  const { editor, opening, layouts } = screen;
  const { category } = opening;
  if (needsPictures(category)) {
    const key =
      category === Category.PROMOTION
        ? 'PDX_SID_SELECT_1_IMAGE_PROMOTION'
        : 'PDX_SID_SELECT_LEASE_2_IMG_SLIDSHOW';
    showToast(text('global', key));
    return;
  }
  const { modelType } = editor.design;
  const chosen = { category, imageUrls: [], imageUrlsObj: [], videoIsArray: [] };
  const design = newDesign(layouts.orientation, FIXED_LAYOUT, modelType, editor.window);
  try {
    const library = await loadLibrary(modelType);
    const isPackDownloaded = getLocalStorageValue('isTmpltDownloaded') === '1';
    const root = getSystemRootPath();
    const candidates = fillFramesFromImageUrl(design, library, chosen, isPackDownloaded, root);
    if (!(await showDesign(editor, design, candidates))) return;
    screen.step = 2;
    editor.draw();
  } catch (error) {
    showFailure(error as Error, 'leaveStepOne');
  }
}

/** The oldest displays can't turn live TV. */
export const canBePortrait = (category: string) =>
  category !== Category.LIVETV || getActivePlayerType() !== JVX_MODEL;

function switchOrientation({ editor, opening, layouts }: EditorScreen): void {
  const isLandscape = layouts.orientation === LANDSCAPE;
  if (isLandscape && !canBePortrait(opening.category)) {
    showToast(text('template', 'PDW_SID_VIDEOS_INPUT_NOT_SUPPORTED_MODE'));
    return;
  }
  layouts.orientation = isLandscape ? PORTRAIT : LANDSCAPE;
  updateOrientation(layouts.orientation);
  editor.draw();
}

/** The first step: what the design is to show. */
export function stepOne(screen: EditorScreen): TemplateResult {
  const { opening, layouts } = screen;
  const canSkip = !needsPictures(opening.category);
  return html`
    <section class="dropArea" id="dropAreaMnDivId">
      <div class="area" id="tplGalleyDropArea">
        ${unsafeSVG(photosIcon)}
        <p>${text('global', 'PDX_SID_SELECT_FILES_ADD_YOUR_TEMPLATE')}</p>
        ${canSkip ? html`<p>${text('global', 'PDX_SID_SKIP_STEP_GO_NEXT_STEP_TEMPLATE')}</p>` : ''}
      </div>
      <footer>${orientationButton(layouts.orientation, () => switchOrientation(screen), 'selectedOrientation')}</footer>
    </section>`;
}
