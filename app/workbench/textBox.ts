import { type Rect, type Size, type TurnedRect, updateXYtoLmt } from '../../base/model/geometry';
import { textPadding } from '../../base/model/textLines';
import { text } from '../../base/model/texts';
import { linesInBox, ruler } from '../common/textLines';
import type { Canvas } from './model/canvasRoom';
import { lineOf, type TextLook } from './textPicture';

/** A text in its box: its letters are measured in pixels of the display, the box in those of the canvas. */
export type BoxedText = TextLook & Readonly<TurnedRect>;

type CanvasSizes = Pick<Canvas, 'mainFrame' | 'lfdSize'>;

/** The size that lines need, in pixels of the display, with so much free beside them. */
function sizeOfLines(lines: string[], look: TextLook, padding: number): Size {
  const [width, reach] = [ruler(look), ruler(look, 'reach')];
  const { height } = lineOf({ ...look, fontSize: 100 }, lines.join(''));
  return {
    w: Math.ceil(Math.max(...lines.map((line) => width(line) + 2 * Math.max(reach(line), padding)))),
    h: Math.ceil((lines.length * height * look.fontSize) / 100) + 2,
  };
}

/** Whether a text can be read whole in lines that a room is wide enough for; it may have to get by with its own. */
function fits(line: BoxedText, room: Size, mayBreak: boolean): boolean {
  const lines = linesInBox(line.text, room.w, line);
  if (!mayBreak && lines.length > line.text.split('\n').length) return false;
  const { w, h } = sizeOfLines(lines, line, textPadding(room.w, line.fontSize));
  return w <= room.w && h <= room.h;
}

/** in pixels of the display */
const leastSize = 20;

/** The largest size up to its own at which a text can be read whole in a room of the display. */
function fittingSize(line: BoxedText, room: Size, least: number, mayBreak: boolean): number {
  if (line.fontSize <= least || fits(line, room, mayBreak)) return line.fontSize;
  let [found, tooLarge] = [least, line.fontSize];
  while (tooLarge - found > 1) {
    const fontSize = Math.floor((found + tooLarge) / 2);
    if (fits({ ...line, fontSize }, room, mayBreak)) found = fontSize;
    else tooLarge = fontSize;
  }
  return found;
}

interface Fitted {
  fontSize: number;
  text: string;
}

/** A text in lines for which a room of the display is wide enough, in letters that are no smaller than they have to be. */
export function wrappedText(line: BoxedText, room: Size, least = leastSize): Fitted {
  const fontSize = fittingSize(line, room, least, true);
  return { fontSize, text: linesInBox(line.text, room.w, { ...line, fontSize }).join('\n') };
}

/** The same with no more lines than it has, where its letters are hardly smaller then. */
export function fittedText(line: BoxedText, room: Size, least = leastSize): Fitted {
  const wrapped = wrappedText(line, room, least);
  if (wrapped.fontSize === line.fontSize) return wrapped;
  const fontSize = fittingSize(line, room, least, false);
  return fontSize > 0.8 * wrapped.fontSize ? wrappedText({ ...line, fontSize }, room, fontSize) : wrapped;
}

/** A text without the breaks that it got for a room: those that it would get again. Not all languages write blanks there. */
export function unbrokenText(line: BoxedText, room: Size): string {
  if (!line.text.includes('\n')) return line.text;
  const texts = ['', ' '].map((blank) => line.text.replaceAll('\n', blank));
  return texts.find((text) => fittedText({ ...line, text }, room).text === line.text) ?? line.text;
}

/** The size that a text needs on its display. Where it wraps, it is as wide as its box, but no higher than the canvas. */
function neededSize(line: BoxedText, wraps: boolean, w: number, canvas: Size): Size {
  if (!wraps) return sizeOfLines(line.text.split('\n'), line, 0);
  const lines = linesInBox(line.text, w, line);
  const needed = sizeOfLines(lines, line, textPadding(w, line.fontSize));
  if (w >= canvas.w || (needed.w <= w && needed.h <= canvas.h)) return needed;
  // In a wider box lines may end elsewhere, and more is free beside them.
  const wider = needed.w > w ? needed.w : Math.ceil(1.1 * w);
  return neededSize(line, wraps, Math.min(wider, canvas.w), canvas);
}

/** The size of a text's box on the canvas that its words fill; it may be larger than the canvas. */
function filledBox({ mainFrame, lfdSize }: CanvasSizes, line: BoxedText, wraps: boolean): Size {
  const scale = mainFrame.w / lfdSize.w;
  const { w, h } = neededSize(line, wraps, Math.round(line.w / scale), lfdSize);
  return { w: Math.ceil(w * scale), h: Math.ceil(h * scale) };
}

/**
 * What a text keeps of the size of its box when its words change. A box that the former ones filled was made for them; it
 * goes back with them, but not below the size of a hint: a finger has to find it.
 */
function keptSize(canvas: CanvasSizes, line: BoxedText, wraps: boolean, former: BoxedText): Size {
  const { w, h } = line;
  const had = filledBox(canvas, former, wraps);
  const hint = { ...line, text: text('global', 'PDX_SID_DOUBLE_TAP_TO_EDIT') };
  const least = filledBox(canvas, hint, wraps);
  // Sizes are rounded when a design is saved.
  const isFilled = (length: number, filled: number) => length <= filled + 2;
  return {
    w: !wraps && isFilled(w, had.w) ? Math.min(w, least.w) : w,
    h: isFilled(h, had.h) ? Math.min(h, least.h) : h,
  };
}

const shares: Record<string, number> = { left: 0, top: 0, right: 1, bottom: 1 };

/**
 * A text's box, larger where its words would be cut off. It grows away from the edge at which they are aligned, and
 * stays on the canvas. Told the former text, it shrinks as well.
 */
export function boxFor(canvas: CanvasSizes, line: BoxedText, wraps: boolean, former?: BoxedText): Rect {
  const { mainFrame } = canvas;
  const { x, y, w, h, rotation } = line;
  const kept = former ? keptSize(canvas, line, wraps, former) : { w, h };
  const filled = filledBox(canvas, line, wraps);
  const box = {
    x,
    y,
    w: Math.max(kept.w, Math.min(filled.w, Math.floor(mainFrame.w))),
    h: Math.max(kept.h, Math.min(filled.h, Math.floor(mainFrame.h))),
  };
  // A turned text keeps its middle.
  const shareOf = (alignment: string) => (rotation ? 0.5 : (shares[alignment] ?? 0.5));
  box.x -= Math.round((box.w - w) * shareOf(line.hAlign));
  box.y -= Math.round((box.h - h) * shareOf(line.vAlign));
  if (box.w > w || box.h > h) updateXYtoLmt(box, mainFrame);
  return box;
}
