import type { Size } from '../../common/model/geometry';
import { type EditAction, editActions } from '../actions/editActions';
import type { Row } from '../actions/rows';
import type { Editor } from '../canvas/editor';
import { edit } from '../history/edits';
import { noZoom } from '../model/canvasRoom';
import { showListDialog } from './listDialog';

/** Bars at the lower edge, as `--bottom-bar` says it. */
const barHeight = ({ h }: Size) => Math.max(48, 0.075 * h);
const waysHeight = ({ h }: Size) => Math.max(54, 0.075 * h);
/** A row of a panel, as the sheet has it. */
const rowHeight = ({ w, h }: Size) => (w < 600 ? 0.15 * w : w / h >= 1.5 ? 48 : 60);

/** Opens a menu from below, or closes it. The canvas stands at its whole size beside it, whatever the user's zoom was. */
export function toggleMenu(editor: Editor, name: string): void {
  const isOpen = editor.opened?.name === name;
  editor.opened = isOpen ? undefined : { name, kind: 'menu', top: editor.window.h * (1 - 0.458) };
  editor.zoom = noZoom;
  editor.draw();
}

function openPanel(editor: Editor, { name, rows }: EditAction): void {
  const { window } = editor;
  const height = rows ? rows.length * rowHeight(window) : waysHeight(window);
  const top = window.h - barHeight(window) - height;
  editor.opened = { name, kind: rows ? 'textPanel' : 'panel', top };
}

/** Opens the panel of an edit bar's button, or closes it. */
export function togglePanel(editor: Editor, action: EditAction): void {
  if (editor.opened?.name === action.name) editor.opened = undefined;
  else openPanel(editor, action);
  editor.draw();
}

/** Opens what sets a row. A slider has the screen for itself; the colours come in over the rows. */
export function openRow(editor: Editor, action: EditAction, row: Row): void {
  const { window, opened } = editor;
  if (row.control === 'list') {
    showListDialog(row, row.get(editor), (value) => {
      edit(editor, row.code, () => row.set(editor, value));
      editor.draw();
    });
    return;
  }
  const alone = { name: action.name, kind: 'panel' as const, top: window.h - barHeight(window) };
  editor.opened = { ...(opened && row.control === 'color' ? opened : alone), row: row.name };
  editor.draw();
}

/** The button of the edit bar whose panel is open. */
export const openAction = ({ opened }: Editor) => editActions.find(({ name }) => name === opened?.name);

/** Closes what was opened last: what sets a row gives way to the rows. */
export function closeOpened(editor: Editor): void {
  const action = openAction(editor);
  if (action && editor.opened?.row) openPanel(editor, action);
  else editor.opened = undefined;
  editor.draw();
}
