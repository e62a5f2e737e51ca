import type { Point, Size } from '../../../base/model/geometry';
import { carryItems } from '../../../base/touch/drag';
import { dropTile, isForFrames, tileSelector } from '../actions/tileDrops';
import type { Editor } from '../canvas/editor';
import { frameAt, refusalToDropAt } from '../model/places/atPoint';

/** Places for new things as parts of the canvas, from the middle outwards. */
const places = [0.5, 0.3, 0.7].flatMap((down) => [0.5, 0.3, 0.7].map((across) => ({ across, down })));

/** Points of the canvas for something that no finger places; the next thing begins with another one. */
function freePoints({ design }: Editor): Point[] {
  const { w, h, element } = design.mainFrame;
  const first = element.length % places.length;
  return [...places.slice(first), ...places.slice(0, first)].map(({ across, down }) => ({
    x: w * across,
    y: h * down,
  }));
}

function sizeOf(tile: Element): Size {
  const { width, height } = tile.getBoundingClientRect();
  return { w: width, h: height };
}

/** The copy that hangs at the finger, as large as its tile. */
function copyOf(tile: HTMLElement): HTMLElement {
  const copy = tile.cloneNode(true) as HTMLElement;
  const { w, h } = sizeOf(tile);
  copy.id = 'draggableClone';
  copy.classList.add('clonedCls');
  Object.assign(copy.style, { width: `${w}px`, height: `${h}px` });
  return copy;
}

/** Lets tiles of the menus be held and dragged onto the canvas; the keyboard puts their things there, too. */
export function startTileDrag(editor: Editor): void {
  let last: Point = { x: 0, y: 0 };
  /** The menu stays in the page, so that the finger keeps its tile. */
  const moveAside = (isAside: boolean) => {
    editor.isTileHeld = isAside;
    if (editor.opened) editor.opened.isAside = isAside;
    editor.draw();
  };
  const hold = (tile: HTMLElement, at: Point) => {
    last = { x: at.x, y: at.y };
    const frame = isForFrames(tile) ? frameAt(editor.design, editor.onCanvas(at)) : undefined;
    if (editor.dropTarget === (frame?.id ?? '')) return;
    editor.dropTarget = frame?.id ?? '';
    editor.draw();
  };
  const drop = (tile: HTMLElement) => {
    const point = editor.onCanvas(last);
    const refusal = refusalToDropAt(editor.design, point);
    editor.dropTarget = '';
    if (refusal) editor.refuse(refusal);
    else dropTile(editor, { tile, size: sizeOf(tile), points: [point] });
    moveAside(false);
  };
  carryItems(document, tileSelector, {
    areas: () => [{ element: document.documentElement, hover: hold, drop }],
    ghost(tile) {
      moveAside(true);
      return copyOf(tile);
    },
    // A touch that the phone has ended counts like any other.
    miss: drop,
  });
  document.addEventListener('keydown', (event) => {
    const { target, key, repeat } = event;
    const tile = target instanceof HTMLElement && target.matches(tileSelector) ? target : undefined;
    if (!tile || repeat || (key !== 'Enter' && key !== ' ')) return;
    event.preventDefault();
    dropTile(editor, { tile, size: sizeOf(tile), points: freePoints(editor) });
  });
}
