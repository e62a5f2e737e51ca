import { onCanvasKeys } from '../../workbench/canvasKeys';
import type { Editor } from '../canvas/editor';
import { isMovable, selectedIds } from '../model/selection';
import { deselect, select, toggleSelected } from '../selection/select';

/** Lets the keyboard select what it has reached, and let go of it, as a tap does. */
export function startCanvasKeys(editor: Editor): void {
  onCanvasKeys((id) => {
    const { selection, design } = editor;
    if (selection.kind === 'several') {
      if (isMovable(design, id)) toggleSelected(editor, id);
    } else if (selectedIds(selection).includes(id)) deselect(editor);
    else select(editor, { kind: id in design.innerFrames ? 'frame' : 'element', id });
  });
}
