import type { Editor } from '../canvas/editor';
import { redo, undo } from '../history/edits';

function retrace(editor: Editor, step: (editor: Editor) => boolean): void {
  // A finger may still be on the canvas.
  editor.gesture = undefined;
  const before = JSON.stringify(editor.selection);
  step(editor);
  if (JSON.stringify(editor.selection) !== before) editor.opened = undefined;
  editor.draw();
}

/** Takes the last step back. */
export const undoStep = (editor: Editor) => retrace(editor, undo);

/** Does the last undone step again. */
export const redoStep = (editor: Editor) => retrace(editor, redo);
