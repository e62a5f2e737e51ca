import { hideGallery, isGalleryOpen } from '../../common/gallery';
import { returnToHome } from '../../common/navigation';
import { isAddTemplateAllowed } from '../../common/savedTemplates';
import { undoCrop } from '../../workbench/crop';
import { closeOpened } from '../../workbench/openPanels';
import { updateOrientation } from '../../workbench/orientation';
import { cropOf } from '../canvas/editor';
import { blankTmplt, renderTmpltForID } from '../menus/layouts';
import { deselect } from '../selection/select';
import { type EditorScreen, hasSteps } from './editorScreen';
import { leaveDesign, setName, showFull } from './saving';

/** Does what leads to one more design, unless no more can be saved. */
const ifRoom = (go: () => void) => (isAddTemplateAllowed() ? go() : showFull());

/** Puts a layout in place of the design, which may be saved on the way and take the last room; it has no name yet. */
export function chooseLayout(screen: EditorScreen, id: string): void {
  const show = () => {
    setName(screen, '');
    updateOrientation(screen.layouts.orientation);
    renderTmpltForID(screen.editor, screen.layouts, id);
  };
  ifRoom(() => leaveDesign(screen, () => ifRoom(show)));
}

/** Begins a blank design in the orientation of the menu of layouts. */
export function renderNewCstmTmplt(screen: EditorScreen): void {
  deselect(screen.editor);
  chooseLayout(screen, blankTmplt[screen.layouts.orientation]);
}

/** Shows the first step again, with what was chosen there. */
export function rndrStepOne(screen: EditorScreen): void {
  deselect(screen.editor);
  screen.editor.isTileBarOpen = false;
  setName(screen, '');
  screen.step = 1;
}

/** What Quick Start has made would be missed, even if it was only looked at. */
export function goHome(screen: EditorScreen): void {
  const { editor, name } = screen;
  leaveDesign(screen, returnToHome, editor.isEdited || (hasSteps(screen) && name === ''));
}

export function goToStepOne(screen: EditorScreen): void {
  leaveDesign(screen, () => {
    rndrStepOne(screen);
    screen.editor.draw();
  });
}

/** The back key closes what is open, one thing at a time, and then leaves the step or the screen. */
export function goBack(screen: EditorScreen): void {
  const { editor, step } = screen;
  const { selection, opened, isTileBarOpen } = editor;
  if (step === 1 && isGalleryOpen()) hideGallery();
  else if (step === 1 && screen.ticked !== undefined) delete screen.ticked;
  else if (cropOf(editor)) undoCrop(editor);
  else if (opened) closeOpened(editor);
  else if (selection.kind !== 'canvas') deselect(editor);
  else if (isTileBarOpen) editor.isTileBarOpen = false;
  else if (step === 2 && hasSteps(screen)) goToStepOne(screen);
  else goHome(screen);
  editor.draw();
}
