import { openTextEntry } from '../../workbench/textEntry';
import { fitText } from '../actions/fittingTexts';
import type { Editor } from '../canvas/editor';
import { UndoRedo } from '../history/codes';
import { edit } from '../history/edits';
import { typedText } from '../model/additions/newTexts';
import { getTextObjectFromId } from '../model/lookup';

/** Lets the user type a text, by its element's id; `typed` is what was half typed. */
export function openTxtEditScreen(editor: Editor, id: string, typed?: string): void {
  const line = getTextObjectFromId(editor.design, id);
  if (!line || !('text' in line)) return;
  const done = (words: string) => {
    edit(editor, UndoRedo.TEXT_EDIT, () => fitText(editor, id, line, words));
    editor.draw();
  };
  editor.typedFor = id;
  openTextEntry(typedText(line.text), done, typed);
}
