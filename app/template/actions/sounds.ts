import type { Editor } from '../canvas/editor';
import { UndoRedo } from '../history/codes';
import { changeUnnoticed, edit } from '../history/edits';
import { removeMusic, type Sound } from '../model/verbs/sound';

/** Lets a display play this sound. The choice is no step that can be undone. */
export function chooseSound(editor: Editor, { id }: Sound): void {
  changeUnnoticed(editor, () => {
    editor.design.selAudioFrm = id;
  });
  editor.draw();
}

/** Silences a design, or lets it be heard again. */
export function toggleSound(editor: Editor): void {
  const { design } = editor;
  edit(editor, UndoRedo.MUTE_AUDIO, () => {
    design.audioFlag = !design.audioFlag;
  });
  editor.draw();
}

export function deleteMusic(editor: Editor): void {
  edit(editor, UndoRedo.DEL_AUDIO, () => removeMusic(editor.design));
  editor.draw();
}
