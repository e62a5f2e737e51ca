import { savedTemplates } from '../../common/manager/savedTemplates';
import { returnToHome } from '../../common/navigation';
import { getObj } from '../../common/stores';
import { showFailure } from '../../common/toast';
import { loaderObj } from '../../common/widgets/busyOverlay';
import { showDesign } from '../actions/showDesign';
import type { Candidates } from '../library/buildDesign';
import { readDesign } from '../saving/documents';
import type { EditorScreen } from './editorScreen';
import { updateOrientation } from './orientation';

/** as long as a short notice stays */
const failureTime = 2000;

/** Shows the saved design that the screen was opened for. */
export async function openSaved({ editor, opening, layouts }: EditorScreen): Promise<void> {
  const { templatePath } = opening;
  loaderObj.showLoader({ alpha: 0, showImage: false });
  try {
    const design = await readDesign(editor, templatePath);
    design.selCategory =
      savedTemplates().find(({ tempPath }) => tempPath === templatePath)?.categoryName ?? '';
    layouts.orientation = design.orientation;
    updateOrientation(design.orientation);
    const kept =
      opening.way === 'fromSchedule'
        ? (getObj<Candidates>(sessionStorage, 'shuffleData') ?? undefined)
        : undefined;
    await showDesign(editor, design, kept);
  } catch (error) {
    // There is nothing to show. The reason can be read before home comes.
    showFailure(error as Error, 'openSaved');
    setTimeout(returnToHome, failureTime);
    return;
  }
  loaderObj.hideLoader();
}
