import type { Point } from '../../common/model/geometry';
import { pointInsideRectWithOutScale } from '../../common/model/geometry';
import type { Editor } from '../canvas/editor';
import { DECO_IMAGE } from '../model/constants';
import { framesInOrder } from '../model/counts';
import type { ReadonlyDesign } from '../model/design';
import { placeOf } from '../model/elementKinds';
import { floatingElementId } from '../model/ids';
import { nothingSelected, type Selection } from '../model/selection';

/** What the user means by a point of the canvas: the topmost element, or else the topmost frame. */
export function selectionAt(design: ReadonlyDesign, point: Point): Selection {
  const { mainFrame, mainFrmElmLayer } = design;
  const index = mainFrmElmLayer.findLast((position) => {
    const element = mainFrame.element[position];
    return (
      element && element.elementType !== DECO_IMAGE && pointInsideRectWithOutScale(placeOf(element), point)
    );
  });
  if (index !== undefined) return { kind: 'element', id: floatingElementId(index) };
  const frame = framesInOrder(design).findLast((one) => pointInsideRectWithOutScale(one, point));
  return frame ? { kind: 'frame', id: frame.id } : nothingSelected;
}

/** Selecting something counts as a change, since the user is at work; it is no step that can be undone. */
export function select(editor: Editor, selection: Selection): void {
  editor.selection = selection;
  if (selection.kind !== 'canvas') editor.isEdited = true;
  editor.draw();
}

/** Lets go of what is selected and closes what is open: a tap beside everything. */
export function deselect(editor: Editor): void {
  editor.closeMenus();
  editor.shown = {};
  select(editor, nothingSelected);
}
