import { onFinger, onGesture } from '../../../base/touch/fingers';
import { type GestureKind, gestureOf } from '../../workbench/gestures';
import { beginMove, type Move, moveTo } from '../../workbench/model/moving';
import { beginResize, type Handle, type Resize, resizeTo } from '../../workbench/model/resizing';
import { type Targets, targetOf } from '../../workbench/model/targets';
import { type ClipScreen, selectedLayer } from '../clipScreen';
import { deselect, selectAt } from './select';

function targetsOf(screen: ClipScreen, id: string): Targets | undefined {
  const layer = id === String(screen.selected) ? selectedLayer(screen) : undefined;
  return layer && [targetOf(id, layer)];
}

const canvasOf = ({ proposal }: ClipScreen) => proposal?.clip.mainFrame ?? { w: 0, h: 0 };

/** Boxes are whole numbers when a finger lets go. */
function end(screen: ClipScreen): void {
  const layer = selectedLayer(screen);
  if (!layer) return;
  const { x, y, w, h } = layer;
  Object.assign(layer, { x: Math.trunc(x), y: Math.trunc(y), w: Math.trunc(w), h: Math.trunc(h) });
}

const move: GestureKind<ClipScreen, Move> = {
  kind: 'move',
  targets: targetsOf,
  code: () => 0,
  begin: (_screen, [held], finger) => beginMove(held, finger),
  move: (screen, step, finger) => moveTo(step, finger, canvasOf(screen)),
  end,
};

const resize: GestureKind<ClipScreen, Resize> = {
  kind: 'resize',
  targets: targetsOf,
  code: () => 0,
  begin: (_screen, [held], finger, { dataset }) =>
    beginResize(held, Number(dataset.handle) as Handle, finger),
  move: (screen, step, finger) => resizeTo(step, finger, canvasOf(screen)),
  end,
};

/** Binds what fingers do to the canvas, once for the life of the screen. */
export function startDesignStep(screen: ClipScreen): void {
  onGesture(document, '.selected[data-owner]', 'one', gestureOf(screen, move));
  onGesture(document, '.selected .handle[data-handle]', 'one', gestureOf(screen, resize));
  onFinger(document, 'tap', '[data-owner]', (event) => {
    event.stopPropagation();
    if (screen.step !== 3 || screen.gesture) return;
    if (screen.selected !== undefined || screen.opened) deselect(screen);
    else selectAt(screen, event.detail);
  });
  onFinger(document, 'tap', '#tplMainContainer', () => {
    if (screen.step === 3 && !screen.gesture) deselect(screen);
  });
}
