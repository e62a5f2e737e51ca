import type { CommonEffectPropForElements, CommonPropForElments } from './sharedFields';

type Common = ReturnType<typeof CommonPropForElments> & ReturnType<typeof CommonEffectPropForElements>;

type TextField =
  | 'LineColor'
  | 'FillColor'
  | 'FigureGrStartColor'
  | 'FigureGrEndColor'
  /** the picture that fills the shape: its file, its small copy's, and where it lies on the phone */
  | 'ImageFilePath'
  | 'thumbPath'
  | 'OriginalImage';

type NumberField =
  | 'Rotation'
  | 'FigureStrokeOpacity'
  | 'FigureStrokeWidth'
  | 'FigureStrokePattern'
  | 'FillOpacity'
  | 'FillRange'
  | 'FigureGrFillMode'
  | 'FigureGrLineDirection'
  | 'FigureGrPathDirection'
  | 'OrginalWidth'
  | 'OriginalHeight'
  | 'ClipLeft'
  | 'ClipTop'
  | 'ClipRight'
  | 'ClipBottom'
  | 'OffsetLeft'
  | 'OffsetRight'
  | 'OffsetTop'
  | 'OffsetBottom'
  | 'Reflection'
  | 'scale'
  | 'thumbOrgW'
  | 'thumbOrgH'
  | 'frameId';

/** Parameters that the editor's shape has under the same name. */
export const sharedParameters = [
  'elementName',
  'FigureRoundRatio',
  'Slope',
  'FrameWidth',
  'ApexRatio',
  'FoldedRatio',
  'StartWidth',
  'PolygonWidth',
  'BendingType',
  'DonutWidth',
  'BarWidth',
  'EllipseSize',
  'StartAngle',
  'EndAngle',
  'CurvedRatio',
  'HorizontalSlope',
  'VertexPosition',
  'RoundCornerRatio',
] as const;

type OwnParameter =
  /** where an arrow's handle lies, in pixels of a canvas as wide as `frameId` tells */
  | 'ArrowHeadLength'
  | 'ArrowBodyWidth'
  /** a callout's tip, the rectangle that holds its text, and its corners */
  | 'HandleRatio_X'
  | 'HandleRatio_Y'
  | 'CalloutDirection'
  | 'RectX1'
  | 'RectY1'
  | 'RectX2'
  | 'RectY2'
  | 'RoundedCorner';

type Numbers = Record<NumberField | (typeof sharedParameters)[number] | OwnParameter, number | string>;

/** Only what a shape sets has a value, unlike in the other records. */
export type Shapes_Array = Partial<Common & Record<TextField, string> & Numbers> & {
  /** the figure's name; decides which parameters are kept */
  typeName: string;
};

export function Shapes_Array(): Shapes_Array {
  return { typeName: '', GlobalElement: false };
}
