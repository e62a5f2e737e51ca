import { DEFAULT_VALUE, GALLERY_STEP2 } from '../../../base/model/constants';
import { hideGallery, isGalleryOpen, openGallery } from '../../common/gallery';
import type { GalleryItem } from '../../common/plugins/uiHandler';
import { canvasPoint } from '../../workbench/model/canvasScale';
import { closeBelow, toggle } from '../../workbench/openPanels';
import { dropItem } from '../actions/dropItem';
import { getElmObjFromJson } from '../actions/pickedMedia';
import { type Editor, viewOfEditor } from '../canvas/editor';

const name = 'gallery';

/** Puts what was let go over the canvas where it was seen, and has the gallery back for the next one. */
function drop(editor: Editor, picked: GalleryItem, mode: number): void {
  const { xCordinate: x = 0, yCordinate: y = 0 } = picked;
  const point = canvasPoint(viewOfEditor(editor), editor.design.mainFrame, { x, y });
  editor.dropTarget = '';
  showGallery(editor, mode);
  dropItem(editor, getElmObjFromJson(picked), point);
}

/**
 * Opens the phone's gallery below the canvas; what is dragged out of it lands on the canvas. Who opened it for a
 * purpose of its own can go on when the user closes it.
 */
export function showGallery(editor: Editor, mode = DEFAULT_VALUE, whenClosed = () => {}): void {
  if (editor.opened?.name === name) editor.opened.isAside = false;
  else toggle(editor, name);
  if (editor.opened) editor.opened.hide = hideGallery;
  editor.draw();
  if (isGalleryOpen()) return;
  const report = (event: unknown) => {
    if (typeof event === 'object' && event) drop(editor, event as GalleryItem, mode);
  };
  const closed = () => {
    if (editor.opened?.name !== name) return;
    closeBelow(editor);
    whenClosed();
    editor.draw();
  };
  openGallery({ step: GALLERY_STEP2, orientation: editor.design.orientation, mode, report, closed });
}
