import type { Point } from '../../../base/model/geometry';
import { onFinger } from '../../../base/touch/fingers';
import { isText } from '../actions/lines';
import type { Editor } from '../canvas/editor';
import { deselect, isAtWork, select, selectionAt } from '../selection/select';
import { resetZoom } from './canvasZoom';
import { patience, type TapTimer, tapOrDoubleTap } from './tapTimer';

/** Binds what taps on the canvas do, once for the life of the screen. */
export function startCanvasTaps(editor: Editor): void {
  const timer: TapTimer = {};
  const selectAt = (point: Point) => {
    const found = selectionAt(editor.design, editor.onCanvas(point));
    if (found.kind !== 'canvas') select(editor, found);
  };
  const editAt = (point: Point) => {
    selectAt(point);
    const { selection } = editor;
    if (selection.kind === 'element' && isText(editor)) editor.editText(selection.id);
  };
  const isTextAt = (point: Point) =>
    isText({ design: editor.design, selection: selectionAt(editor.design, editor.onCanvas(point)) });
  const tap = (point: Point) => {
    // Another finger is at work.
    if (editor.gesture) return;
    if (isAtWork(editor)) deselect(editor);
    else selectAt(point);
  };

  onFinger(document, 'tap', '.mainFrameElmCoverCls', (event) => {
    event.stopPropagation();
    const { x, y } = event.detail;
    tapOrDoubleTap(
      timer,
      patience.element,
      () => tap({ x, y }),
      () => editAt({ x, y }),
    );
  });
  // They may cover all of a small text.
  onFinger(document, 'tap', '.handle', (event) => {
    event.stopPropagation();
    const { x, y } = event.detail;
    tapOrDoubleTap(
      timer,
      patience.handle,
      () => undefined,
      () => editAt({ x, y }),
    );
  });
  onFinger(document, 'tap', '.coverDivCls', (event) => {
    event.stopPropagation();
    tap(event.detail);
  });
  onFinger(document, 'tap', '#mainFrameCoverID', (event) => {
    event.stopPropagation();
    const { x, y } = event.detail;
    tapOrDoubleTap(
      timer,
      patience.canvas,
      () => tap({ x, y }),
      () => {
        if (isTextAt({ x, y })) editAt({ x, y });
        else if (editor.opened) deselect(editor);
        else resetZoom(editor);
      },
    );
  });
  onFinger(document, 'tap', '#tplMainContainer', () => deselect(editor));
}
