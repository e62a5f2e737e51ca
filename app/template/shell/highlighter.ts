import { type HighlightedFrames, mUiHandler } from '../../common/plugins/uiHandler';
import { windowPoint } from '../../workbench/model/canvasScale';
import { type Editor, viewOfEditor } from '../canvas/editor';
import { canShapeHaveBgImage } from '../model/elementKinds';
import { floatingElementId } from '../model/ids';
import type { ReadonlyElement, ReadonlyFrame } from '../model/records';
import { framesInOrder } from '../model/rules/counts';

/** Milliseconds after which the phone first hears of the frames. */
const firstDelay = 1000;

/** The shapes and frames on which the phone can drop a picture, the topmost first, in pixels of the window. */
export function dropTargets(editor: Editor): HighlightedFrames {
  const { design } = editor;
  const { mainFrame, mainFrmElmLayer } = design;
  const view = viewOfEditor(editor);
  const entry = (id: string, { x, y, w, h, rotation: angle }: ReadonlyElement | ReadonlyFrame) => {
    const from = windowPoint(view, mainFrame, { x, y });
    const to = windowPoint(view, mainFrame, { x: x + w, y: y + h });
    return { id, data: { x1: from.x, y1: from.y, x2: to.x, y2: to.y }, angle };
  };
  const shapes = mainFrmElmLayer.flatMap((index) => {
    const element = mainFrame.element[index];
    return element && canShapeHaveBgImage(element.elementType)
      ? [entry(floatingElementId(index), element)]
      : [];
  });
  const frames = framesInOrder(design).map((frame) => entry(frame.id, frame));
  return { frames: [...shapes.reverse(), ...frames.reverse()] };
}

/**
 * Tells the phone where it can drop pictures, whenever that has changed, and shows where one would land. Answers what to
 * call after each drawing.
 */
export function startHighlighter(editor: Editor): () => void {
  let sent = '';
  let delay = firstDelay;
  const highlight = (id: string, isDragged: boolean) => {
    if (editor.isTileHeld) return;
    if (editor.opened) editor.opened.isAside = isDragged;
    // A menu board takes no media.
    editor.dropTarget = editor.design.innerFrames[id]?.table ? '' : id;
    editor.draw();
  };
  return () => {
    if (editor.gesture) return;
    const targets = dropTargets(editor);
    const wanted = JSON.stringify(targets);
    if (wanted === sent) return;
    sent = wanted;
    setTimeout(() => {
      delay = 0;
      mUiHandler.showHighlitedFrame(
        (id) => highlight(id === '-1' ? '' : id, true),
        () => highlight('', false),
        targets,
      );
    }, delay);
  };
}
