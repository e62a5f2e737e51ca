import { isElmInsideMainFrame } from '../../../base/model/geometry';
import { onGesture } from '../../../base/touch/fingers';
import { type GestureKind, gestureOf } from '../../workbench/gestures';
import { beginMove, type Move, moveTo } from '../../workbench/model/moving';
import { elementsOverlap, outsideCanvas, type Refusal, when } from '../../workbench/model/refusals';
import { beginResize, endResize, type Handle, type Resize, resizeTo } from '../../workbench/model/resizing';
import { type Targets, targetOf } from '../../workbench/model/targets';
import { turnTo } from '../../workbench/model/turning';
import { cropOf, type Editor } from '../canvas/editor';
import { beginReshaping, endReshaping, type Reshaping, reshapeTo } from '../drawing/shapes/model/handles';
import { UndoRedo } from '../history/codes';
import { BLANK_LAYOUT, type Side } from '../model/constants';
import { getFrameType } from '../model/elementKinds';
import { isElementTypeMainFrame } from '../model/ids';
import { elementOf, recordOf } from '../model/lookup';
import { beginEdgeDrag, dragEdgeTo, type EdgeDrag, endEdgeDrag } from '../model/places/edgeDrag';
import { type Fits, fitsOf, refit } from '../model/places/imageFit';
import { loadMagnetPointMap } from '../model/places/magnetMap';
import type { ElementInfo, FrameInfo } from '../model/records';
import { isFloatingElmAddAllowed, refusalOfTallSource, refusalToStand } from '../model/rules/overlapRules';

/** What a finger on a thing changes. */
export function targetsOf({ design }: Editor, id: string): Targets | undefined {
  const record = recordOf(design, id);
  return record && [targetOf(id, record)];
}

/** Frames of a layout and texts in frames stay where they are, and so does what shows a picture that is being cropped. */
function canMove(editor: Editor, id: string): boolean {
  const { design } = editor;
  if (cropOf(editor)) return false;
  return id in design.innerFrames ? design.frameLayout === BLANK_LAYOUT : isElementTypeMainFrame(id);
}

/** Why a thing can't stay where a gesture has brought it. */
function refusalToStay({ design }: Editor, id: string): Refusal | undefined {
  const element = elementOf(design, id);
  if (element) return when(!isFloatingElmAddAllowed(design, element), elementsOverlap);
  const frame = design.innerFrames[id];
  return frame && refusalToStand(design, frame, getFrameType(frame));
}

/** Why a thing can't have the size that a gesture has given it. */
function refusalOfSize(editor: Editor, id: string): Refusal | undefined {
  const { design } = editor;
  const frame = design.innerFrames[id];
  return refusalToStay(editor, id) ?? (frame && refusalOfTallSource(design, frame, getFrameType(frame)));
}

const move: GestureKind<Editor, Move> = {
  kind: 'move',
  targets: (editor, id) => (canMove(editor, id) ? targetsOf(editor, id) : undefined),
  code: ({ design }, [{ id }]) => (id in design.innerFrames ? UndoRedo.DRAG_BLANKFRAME : UndoRedo.DRAG),
  begin: ({ design }, [held], finger) => beginMove(held, finger, loadMagnetPointMap(design, [held.place])),
  move: ({ design }, step, finger) => moveTo(step, finger, design.mainFrame),
  refusal: (editor, targets) => targets.map(({ id }) => refusalToStay(editor, id)).find(Boolean),
};

const resize: GestureKind<Editor, { resizing: Resize; fits: Fits<FrameInfo | ElementInfo> }> = {
  kind: 'resize',
  targets: targetsOf,
  code: ({ design }, [{ id }]) => (id in design.innerFrames ? UndoRedo.RESIZE_BLANKFRAME : UndoRedo.RESIZE),
  begin({ design }, targets, finger, { dataset }) {
    const [held] = targets;
    const magnets = loadMagnetPointMap(design, [held.place]);
    return {
      resizing: beginResize(held, Number(dataset.handle) as Handle, finger, magnets),
      fits: fitsOf(targets.flatMap(({ id }) => design.innerFrames[id] ?? elementOf(design, id) ?? [])),
    };
  },
  move({ design }, { resizing, fits }, finger) {
    const guides = resizeTo(resizing, finger, design.mainFrame);
    refit(fits);
    return guides;
  },
  end({ design }, { resizing, fits }) {
    endResize(resizing, design.mainFrame);
    refit(fits);
  },
  refusal: (editor, targets) => targets.map(({ id }) => refusalOfSize(editor, id)).find(Boolean),
};

/** Changes a shape's form by one of its yellow handles. */
const reshape: GestureKind<Editor, Reshaping> = {
  kind: 'reshape',
  targets: targetsOf,
  code: () => UndoRedo.SHAPES_EDIT,
  begin({ design }, [{ id }], finger, { dataset }) {
    const shape = elementOf(design, id);
    return shape && beginReshaping(shape, Number(dataset.form), finger);
  },
  move({ design }, step, finger) {
    reshapeTo(step, finger, design.mainFrame);
  },
  end: (_editor, step) => endReshaping(step),
  refusal: (editor, [{ id }]) => refusalToStay(editor, id),
};

const turn: GestureKind<Editor, { targets: Targets; handleAt: number }> = {
  targets: targetsOf,
  code: () => UndoRedo.ROTATE_MAINFRAME_ELEMENT,
  begin: (_editor, targets, _finger, { classList }) => ({
    targets,
    handleAt: classList.contains('below') ? 180 : 0,
  }),
  move(_editor, { targets: [{ place }], handleAt }, finger) {
    turnTo(place, finger, handleAt);
  },
  /** What can't stay turned goes back by itself. Large photos always do: only there the user hears why. */
  end(editor, { targets }) {
    const { mainFrame, innerFrames } = editor.design;
    for (const { id, place, start } of targets) {
      const isFrame = id in innerFrames;
      const isInside = isElmInsideMainFrame(place, mainFrame);
      if (isInside && (isFrame || !refusalToStay(editor, id))) continue;
      place.rotation = start.rotation;
      if (isFrame) editor.refuse(outsideCanvas);
    }
  },
};

const moveEdge: GestureKind<Editor, EdgeDrag> = {
  targets: targetsOf,
  code: () => UndoRedo.RESIZE_FRAME,
  begin({ design }, [{ id }], finger, { dataset }) {
    const frame = design.innerFrames[id];
    return frame && beginEdgeDrag(design, frame, Number(dataset.side) as Side, finger);
  },
  changes: ({ beside }) => beside.map(({ frame }) => frame.id),
  move: ({ design }, step, finger) => dragEdgeTo(design, step, finger),
  end: ({ design }, step) => endEdgeDrag(design, step),
  refusal: (editor, _targets, { beside }) =>
    beside.map(({ frame }) => refusalOfSize(editor, frame.id)).find(Boolean),
};

/** Binds what fingers do to selected things, once for the life of the screen. */
export function startCanvasGestures(editor: Editor): void {
  onGesture(document, '.selected[data-owner]', 'one', gestureOf(editor, move));
  onGesture(document, '.selected .handle[data-handle]', 'one', gestureOf(editor, resize));
  onGesture(document, '.selected .handle[data-form]', 'one', gestureOf(editor, reshape));
  onGesture(document, '.selected .turningHandle:not([data-quarters])', 'one', gestureOf(editor, turn));
  onGesture(document, '.selected .handle[data-side]', 'one', gestureOf(editor, moveEdge));
}
