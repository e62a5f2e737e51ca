import type { Point, Rect } from '../../../base/model/geometry';

/** A handle that adjusts a shape's form; its direction tells how it may move. */
export interface ShapeHandle extends Point {
  direction?: number;
}

/** What makes up a shape. Ratios and widths are percent of its box where nothing else is said. */
export interface ShapeDetails extends Rect {
  /** size in pixels of the picture that fills it */
  thumbOrgW: number;
  thumbOrgH: number;
  /** corner radius */
  FigureRoundRatio: number;
  LineColor: string;
  FigureStrokeWidth: number;
  FigureStrokePattern: number;
  /** empty when a picture fills it */
  FillColor: string;
  /** the figure's name in the document */
  typeName: string;
  FillOpacity: number;
  FigureStrokeOpacity: number;
  Slope: number;
  FrameWidth: number;
  ApexRatio: number;
  Arrowtype: number;
  ArrowHeadLength: number;
  ArrowBodyWidth: number;
  ylowPts: ShapeHandle[];
  FoldedRatio: number;
  StartWidth: number;
  elementName: number;
  /** 1 for a picture */
  FillRange: number;
  imgSrc: string;
  PolygonWidth: number;
  BendingType: number;
  DonutWidth: number;
  BarWidth: number;
  EllipseSize: number;
  /** degrees */
  StartAngle: number;
  EndAngle: number;
  VertexPosition: number;
  RoundCornerRatio: number;
  CurvedRatio: number;
  HorizontalSlope: number;
  /** a callout's box and tip */
  InnerRect: Rect;
  CalloutPoint: Required<ShapeHandle>;
}

export function shapeInfoTempObj(): ShapeDetails {
  return {
    x: 0,
    y: 0,
    w: 0,
    h: 0,
    thumbOrgW: 0,
    thumbOrgH: 0,
    FigureRoundRatio: 0,
    LineColor: 'rgb(56,93,138)',
    FigureStrokeWidth: 3,
    FigureStrokePattern: 0,
    FillColor: 'rgb(79,129,189)',
    typeName: '',
    FillOpacity: 100,
    FigureStrokeOpacity: 100,
    Slope: 30,
    FrameWidth: 50,
    ApexRatio: 50,
    Arrowtype: 4,
    ArrowHeadLength: 40,
    ArrowBodyWidth: 50,
    ylowPts: [{ x: 40, y: 50 }],
    FoldedRatio: 50,
    StartWidth: 31,
    elementName: 0,
    FillRange: 0,
    imgSrc: '',
    PolygonWidth: 35,
    BendingType: 0,
    DonutWidth: 20,
    BarWidth: 50,
    EllipseSize: 35,
    StartAngle: 50,
    EndAngle: -90,
    VertexPosition: 50,
    RoundCornerRatio: 100,
    CurvedRatio: 50,
    HorizontalSlope: 50,
    InnerRect: { x: 0, y: 0, w: 100, h: 78 },
    CalloutPoint: { x: 30, y: 100, direction: 6 },
  };
}
