import type { Point } from '../../common/model/geometry';
import { resourceAddress } from '../../common/resources';
import type { Editor } from '../canvas/editor';
import { measureText } from '../drawing/measureText';
import { UndoRedo } from '../history/codes';
import { edit } from '../history/edits';
import type { ReadonlyDesign } from '../model/design';
import { idOfElement } from '../model/lookup';
import { newStickerFromTile } from '../model/newStickers';
import { newTextFromTile } from '../model/newTexts';
import type { ElementInfo } from '../model/records';
import type { Refusal } from '../model/refusals';
import { putOnCanvas } from '../model/verbs/elements';
import { select } from '../selection/select';

/** Places for new things as parts of the canvas, from the middle outwards. */
const places = [0.5, 0.3, 0.7].flatMap((down) => [0.5, 0.3, 0.7].map((across) => ({ across, down })));

/** Adds what is made for a point, where the rules allow it; the next thing gets another place, so that both are seen. */
function add(editor: Editor, make: (point: Point) => ElementInfo): void {
  const { design } = editor;
  const { w, h, element } = design.mainFrame;
  const first = element.length % places.length;
  let refusal: Refusal | undefined;
  for (const { across, down } of [...places.slice(first), ...places.slice(0, first)]) {
    const added = make({ x: w * across, y: h * down });
    refusal = edit(editor, UndoRedo.ADD, () => {
      const answer = putOnCanvas(design, added);
      if (!answer) select(editor, { kind: 'element', id: idOfElement(design, added) });
      return answer;
    });
    if (!refusal) return;
  }
  if (refusal) editor.refuse(refusal);
}

/** The side of a new thing, in pixels of the canvas. */
const sideOn = ({ mainFrame }: ReadonlyDesign) => Math.min(mainFrame.w, mainFrame.h);

export function addText(editor: Editor): void {
  const { design } = editor;
  const fontSize = 0.16 * sideOn(design);
  const h = 2 * fontSize;
  add(editor, (point) => {
    const tile = { x: point.x, y: point.y - h / 4, h, fontSize, fontFamily: 'NotoSans-Bold' };
    const element = newTextFromTile(design, tile, point, measureText);
    const [line] = element.textElms;
    if (line) line.x = Math.max(0, Math.min(Math.trunc(point.x - line.w / 2), design.mainFrame.w - line.w));
    return element;
  });
}

export function addSticker(editor: Editor): void {
  const { design } = editor;
  const tile = { w: 0.6 * sideOn(design), h: 0.6 * sideOn(design) };
  const picture = { path: resourceAddress('img/sticker/sticker_001.png'), w: 640, h: 640 };
  add(editor, ({ x, y }) =>
    newStickerFromTile(design, picture, { x: x - tile.w / 2, y: y - tile.h / 2 }, tile),
  );
}
