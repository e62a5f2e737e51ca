import type { Size } from '../../common/model/geometry';
import type { Editor } from '../canvas/editor';
import { noZoom } from '../model/canvasRoom';

/** Bars at the lower edge, as `--bottom-bar` says it. */
const barHeight = ({ h }: Size) => Math.max(48, 0.075 * h);
const waysHeight = ({ h }: Size) => Math.max(54, 0.075 * h);

/** Opens a menu from below, or closes it. The canvas stands at its whole size beside it, whatever the user's zoom was. */
export function toggleMenu(editor: Editor, name: string): void {
  const isOpen = editor.opened?.name === name;
  editor.opened = isOpen ? undefined : { name, kind: 'menu', top: editor.window.h * (1 - 0.458) };
  editor.zoom = noZoom;
  editor.draw();
}

/** Opens the panel of an edit bar's button, or closes it. */
export function togglePanel(editor: Editor, name: string): void {
  const { window } = editor;
  const top = window.h - barHeight(window) - waysHeight(window);
  editor.opened = editor.opened?.name === name ? undefined : { name, kind: 'panel', top };
  editor.draw();
}
