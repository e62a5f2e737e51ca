import type { Point, TurnedRect } from '../../common/model/geometry';
import { isElmInsideMainFrame } from '../../common/model/geometry';
import { onFinger, onGesture } from '../../common/touch/fingers';
import type { Gesture, Place } from '../../common/touch/model/touches';
import { onPinch } from '../../common/touch/pinch';
import { type Editor, type GestureUnderWay, placeOfId, viewOfEditor } from '../canvas/editor';
import { type EditCode, UndoRedo } from '../history/codes';
import { cancelEdit, closeEdit, type OpenEdit, openEdit } from '../history/edits';
import { keepInPlace, noZoom, type Zoom } from '../model/canvasRoom';
import { canvasPoint } from '../model/canvasScale';
import { BLANK_LAYOUT, type Side, TEXT } from '../model/constants';
import { beginEdgeDrag, dragEdgeTo, endEdgeDrag } from '../model/edgeDrag';
import { getFrameType } from '../model/elementKinds';
import { fitsOf, refit } from '../model/imageFit';
import { elementOf } from '../model/lookup';
import { beginMove, moveTo } from '../model/moving';
import { isFloatingElmAddAllowed, refusalOfTallSource, refusalToStand } from '../model/overlapRules';
import { elementsOverlap, type Refusal, when } from '../model/refusals';
import { beginResize, endResize, type Handle, resizeTo } from '../model/resizing';
import type { MagnetPoint } from '../model/snapping';
import { turnTo } from '../model/turning';
import { deselect, select, selectionAt } from '../selection/select';
import { patience, type TapTimer, tapOrDoubleTap } from './tapTimer';

/** A point of the window on the canvas. */
const onCanvas = (editor: Editor, point: Point) =>
  canvasPoint(viewOfEditor(editor), editor.design.mainFrame, point);

/** Why what is selected can't stay where a gesture has brought it. */
function refusalToStay(editor: Editor, id: string): Refusal | undefined {
  const { design } = editor;
  const element = elementOf(design, id);
  if (element) return when(!isFloatingElmAddAllowed(design, element), elementsOverlap);
  const frame = design.innerFrames[id];
  return frame && refusalToStand(design, frame, getFrameType(frame));
}

/** An edit that a finger makes, with what the model's steps keep of it. */
interface CanvasEdit<Step> {
  id: string;
  edit: OpenEdit;
  step: Step;
}

interface Kind<Step> {
  kind: GestureUnderWay['kind'];
  code(editor: Editor, id: string): EditCode;
  /** nothing when it can't begin */
  begin(editor: Editor, id: string, finger: Point, handle: HTMLElement): Step | undefined;
  move(editor: Editor, step: Step, finger: Point): MagnetPoint;
  end?(editor: Editor, step: Step): void;
  refusal?(editor: Editor, id: string, step: Step): Refusal | undefined;
  /** Silently goes back where it can't stay. */
  canStay?(editor: Editor, id: string): boolean;
}

const ownerOf = (element: HTMLElement) => element.closest<HTMLElement>('[data-owner]')?.dataset.owner ?? '';

/** Makes a gesture of steps on the model: begin, move and end work on the record, and what is refused goes back. */
function gestureOf<Step>(editor: Editor, kind: Kind<Step>): Gesture<CanvasEdit<Step>, HTMLElement> {
  const finish = () => {
    editor.gesture = undefined;
    editor.draw();
  };
  return {
    begin(place, handle) {
      const id = ownerOf(handle);
      const record = placeOfId(editor, id);
      const step = record && kind.begin(editor, id, onCanvas(editor, place), handle);
      if (!record || step === undefined) return undefined;
      editor.gesture = { kind: kind.kind, from: { x: record.x, y: record.y }, guides: {} };
      return { id, edit: openEdit(editor, kind.code(editor, id)), step };
    },
    move({ step }, place) {
      if (editor.gesture) editor.gesture.guides = kind.move(editor, step, onCanvas(editor, place));
      editor.draw();
    },
    end({ id, edit, step }) {
      kind.end?.(editor, step);
      const refusal = kind.refusal?.(editor, id, step);
      if (refusal) editor.refuse(refusal);
      if (refusal || kind.canStay?.(editor, id) === false) cancelEdit(editor, edit);
      else closeEdit(editor, edit);
      finish();
    },
    cancel({ edit }) {
      cancelEdit(editor, edit);
      finish();
    },
  };
}

const isFrame = ({ design }: Editor, id: string) => id in design.innerFrames;
const recordAt = (editor: Editor, id: string) => placeOfId(editor, id) as TurnedRect;

/** Binds the gestures of the canvas, once for the life of the screen. */
export function startCanvasGestures(editor: Editor): void {
  const timer: TapTimer = {};

  const move = gestureOf(editor, {
    kind: 'move',
    code: (_editor, id) => (isFrame(editor, id) ? UndoRedo.DRAG_BLANKFRAME : UndoRedo.DRAG),
    begin: ({ design }, id, finger) =>
      isFrame(editor, id) && design.frameLayout !== BLANK_LAYOUT
        ? undefined
        : beginMove(design, recordAt(editor, id), finger),
    move: ({ design }, step, finger) => moveTo(step, finger, design.mainFrame),
    refusal: refusalToStay,
  });
  const resize = gestureOf(editor, {
    kind: 'resize',
    code: (_editor, id) => (isFrame(editor, id) ? UndoRedo.RESIZE_BLANKFRAME : UndoRedo.RESIZE),
    begin({ design }, id, finger, handle) {
      const frame = design.innerFrames[id];
      const resizing = beginResize(
        design,
        recordAt(editor, id),
        Number(handle.dataset.handle) as Handle,
        finger,
      );
      return { resizing, frame, fits: frame && fitsOf(frame) };
    },
    move({ design }, { resizing, frame, fits }, finger) {
      const guides = resizeTo(resizing, finger, design.mainFrame);
      if (frame && fits) refit(frame, fits, design.modelType);
      return guides;
    },
    end({ design }, { resizing, frame, fits }) {
      endResize(resizing, design.mainFrame);
      if (frame && fits) refit(frame, fits, design.modelType);
    },
    refusal: ({ design }, id, { frame }) =>
      refusalToStay(editor, id) ?? (frame ? refusalOfTallSource(design, frame) : undefined),
  });
  const turn = gestureOf(editor, {
    kind: 'turn',
    code: () => UndoRedo.ROTATE_MAINFRAME_ELEMENT,
    begin: (_editor, id) => recordAt(editor, id),
    move(_editor, record, finger) {
      turnTo(record, finger);
      return {};
    },
    canStay: ({ design }, id) =>
      isElmInsideMainFrame(recordAt(editor, id), design.mainFrame) &&
      (isFrame(editor, id) || !refusalToStay(editor, id)),
  });
  const moveEdge = gestureOf(editor, {
    kind: 'moveEdge',
    code: () => UndoRedo.RESIZE_FRAME,
    begin({ design }, id, finger, handle) {
      const frame = design.innerFrames[id];
      return frame && beginEdgeDrag(design, frame, Number(handle.dataset.side) as Side, finger);
    },
    move: ({ design }, step, finger) => dragEdgeTo(design, step, finger),
    end: ({ design }, step) => endEdgeDrag(design, step),
    refusal: ({ design }, _id, { beside }) =>
      beside.map(({ frame }) => refusalToStand(design, frame, getFrameType(frame))).find(Boolean),
  });
  onGesture(document, '.selected[data-owner]', 'one', move);
  onGesture(document, '.selected .handle[data-handle]', 'one', resize);
  onGesture(document, '.selected .turningHandle', 'one', turn);
  onGesture(document, '.selected .handle[data-side]', 'one', moveEdge);

  const isAtWork = () => editor.selection.kind !== 'canvas' || editor.opened !== undefined;
  const selectAt = (place: Point) => {
    const found = selectionAt(editor.design, onCanvas(editor, place));
    if (found.kind !== 'canvas') select(editor, found);
    return found;
  };
  const tapOnThing = (place: Point) => {
    const { x, y } = place;
    tapOrDoubleTap(
      timer,
      patience.element,
      () => (isAtWork() ? deselect(editor) : selectAt({ x, y })),
      () => {
        const found = selectAt({ x, y });
        if (found.kind === 'element' && elementOf(editor.design, found.id)?.elementType === TEXT)
          editor.editText(found.id);
      },
    );
  };
  onFinger(document, 'tap', '[data-owner]', (event) => {
    event.stopPropagation();
    tapOnThing(event.detail);
  });
  onFinger(document, 'tap', '#mainFrameCoverID', (event) => {
    event.stopPropagation();
    const { x, y } = event.detail;
    tapOrDoubleTap(
      timer,
      patience.canvas,
      () => (isAtWork() ? deselect(editor) : selectAt({ x, y })),
      () => zoomTo(noZoom),
    );
  });
  onFinger(document, 'tap', '#tplMainContainer', () => deselect(editor));

  const zoomTo = (zoom: Zoom) => {
    editor.zoom = keepInPlace(editor.design.mainFrame, zoom);
    editor.draw();
  };
  /** What lies under the fingers stays there, as long as the canvas covers its place. */
  const zooming = ({ zoom, from }: { zoom: Zoom; from: Place }, to: Place) => {
    const scale = Math.max(1, Math.min(zoom.scale * to.scale, 4));
    const middle = { x: editor.window.w / 2, y: editor.window.h / 2 };
    const growth = scale / zoom.scale;
    zoomTo({
      scale,
      xOffset: to.x - middle.x - (from.x - middle.x - zoom.xOffset) * growth,
      yOffset: to.y - middle.y - (from.y - middle.y - zoom.yOffset) * growth,
    });
  };
  const view: Gesture<{ zoom: Zoom; from: Place }, HTMLElement> = {
    begin: (from) => (editor.opened ? undefined : { zoom: editor.zoom, from: { ...from } }),
    move: zooming,
    cancel: ({ zoom }) => zoomTo(zoom),
  };
  onPinch(document, '#mainFrameCoverID', view);
  onGesture(document, '#mainFrameCoverID', 'one', view);
}
