import { isFontLoadedInMemory } from '../../common/fonts';
import type { Point } from '../../common/model/geometry';
import { text } from '../../common/model/texts';
import { resourceAddress } from '../../common/resources';
import { measureLine } from '../../common/textLines';
import type { Editor } from '../canvas/editor';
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

/**
 * Adds what is made for a point, where the rules allow it; the next thing gets another place, so that both are seen.
 * Answers whether there was one.
 */
function add(editor: Editor, make: (point: Point) => ElementInfo): boolean {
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
    if (!refusal) return true;
  }
  if (refusal) editor.refuse(refusal);
  return false;
}

/** The side of a new thing, in pixels of the canvas. */
const sideOn = ({ mainFrame }: ReadonlyDesign) => Math.min(mainFrame.w, mainFrame.h);

/** A text's box is so much wider than its words. */
const roomBeside = 1.05;
/** the font of new texts */
const fontFamily = 'Rubik-ExtraBold';

/** Adds a text and lets the user type it. */
export async function addText(editor: Editor): Promise<void> {
  await isFontLoadedInMemory(fontFamily);
  const { design } = editor;
  const fontSize = 0.16 * sideOn(design);
  const h = 2 * fontSize;
  const measure = (words: string, size: number) =>
    roomBeside * measureLine(words, `${size}px ${JSON.stringify(fontFamily)}`);
  const width = measure(text('global', 'PDX_SID_DOUBLE_TAP_TO_EDIT'), fontSize / 2);
  const isAdded = add(editor, (point) => {
    const tile = { x: point.x - width / 2, y: point.y - h / 4, h, fontSize, fontFamily };
    return newTextFromTile(design, tile, point, measure);
  });
  if (isAdded && editor.selection.kind === 'element') editor.editText(editor.selection.id);
}

export function addSticker(editor: Editor): void {
  const { design } = editor;
  const tile = { w: 0.6 * sideOn(design), h: 0.6 * sideOn(design) };
  const picture = { path: resourceAddress('img/sticker/sticker_001.png'), w: 640, h: 640 };
  add(editor, ({ x, y }) =>
    newStickerFromTile(design, picture, { x: x - tile.w / 2, y: y - tile.h / 2 }, tile),
  );
}
