import { type Point, pointInsideRectWithOutScale } from '../../../base/model/geometry';
import { linkedTextId } from './ids';
import type { ReadonlyFrame, TextInfo, Unchanged } from './records';

/** A text that belongs to a frame; its place is one of the canvas. */
export interface FrameLine {
  id: string;
  line: Unchanged<TextInfo>;
}

/** The cells of a frame's menu board, or the texts that are linked to the picture at a position. */
export function linesOfFrame({ id, table, element }: ReadonlyFrame, position = 0): FrameLine[] {
  if (table)
    return table.col.flatMap((cells, column) =>
      cells.map((line, row) => ({ id: `${id}_Col-${column}_${row}`, line })),
    );
  const shown = element[position] ? position : 0;
  const lines = element[shown]?.textElms ?? [];
  return lines.map((line, index) => ({ id: linkedTextId(id, shown, index), line }));
}

/** The id of the text of a frame that lies at a point. */
export function lineOfFrameAt(frame: ReadonlyFrame, point: Point): string | undefined {
  return linesOfFrame(frame).findLast(({ line }) => pointInsideRectWithOutScale(line, point))?.id;
}
