import { type Shapes_Array, sharedParameters } from './records/shapeRecord';

type Point = { x: number; y: number };

/** What a shape in the editor has of its parameters. */
export type AdjustedShape = Record<(typeof sharedParameters)[number], number> & {
  /** a callout's rectangle and its tip, in percent of the shape */
  InnerRect: Point & { w: number; h: number };
  CalloutPoint: Point & { direction: number };
};

/** Where the editor keeps the parameters that have other names in the document. */
function placesIn(shape: AdjustedShape): [keyof Shapes_Array, Record<string, number>, string][] {
  const { CalloutPoint, InnerRect } = shape;
  return [
    ['HandleRatio_X', CalloutPoint, 'x'],
    ['HandleRatio_Y', CalloutPoint, 'y'],
    ['CalloutDirection', CalloutPoint, 'direction'],
    ['RectX1', InnerRect, 'x'],
    ['RectY1', InnerRect, 'y'],
    ['RectX2', InnerRect, 'w'],
    ['RectY2', InnerRect, 'h'],
  ];
}

/** Takes the parameters from the editor, but for an arrow's: the document keeps those of the shape's figure. */
export function fillSpecificParaToShapeContObj(record: Shapes_Array, shape: AdjustedShape): void {
  for (const name of sharedParameters) record[name] = shape[name];
  record.RoundedCorner = shape.FigureRoundRatio;
  for (const [name, owner, key] of placesIn(shape)) Object.assign(record, { [name]: owner[key] });
}

/** Puts the parameters of a record that was read back into a new shape; what the record lacks stays as it is. */
export function fillSpecificParaToShapeTemObj(record: Shapes_Array, shape: AdjustedShape): void {
  const numberIn = (name: keyof Shapes_Array, otherwise = 0) => {
    const value = Number.parseFloat(String(record[name]));
    return Number.isNaN(value) ? otherwise : value;
  };
  for (const name of sharedParameters) shape[name] = numberIn(name, shape[name]);
  shape.FigureRoundRatio = numberIn('RoundedCorner', shape.FigureRoundRatio);
  for (const [name, owner, key] of placesIn(shape)) owner[key] = numberIn(name, owner[key]);
}
