import { getShapeTypeOfSameCategory, type ShapeType, shapeInfo } from '../../../../base/model/shapes';
import { Shapes_Array } from '../../../lfd/records/shapeRecord';
import { fillSpecificParaToShapeContObj, fillSpecificParaToShapeTemObj } from '../../../lfd/shapeParameters';
import { changeToRgb } from '../../../lfd/values';
import { getImgElmCropCoord, setElmOffsetFrmCropCoord } from '../../../workbench/model/pictureFit';
import { shapeOf } from '../../model/elementKinds';
import { type ElementInfo, elementInfo } from '../../model/records';
import { type ShapeDetails, shapeInfoTempObj } from '../../model/shapeRecord';
import { convertAngleMoreThan360 } from '../../model/values';
import { nameOfCopy, type Opening, ownCopy, placeFrom, placeRecord, type Saving } from './saving';
import { changeColorFormat, numberOr, timeText } from './values';

/** The picture that fills a shape, upright and with the size that it is drawn in. */
function pictureIn(shape: ElementInfo, { w, h }: ShapeDetails): ElementInfo {
  return { ...shape, rotation: 0, w, h };
}

/** The picture that fills a shape: where it comes from, and which part of it is seen. */
function fillRecord(saving: Saving, shape: ElementInfo, details: ShapeDetails): Partial<Shapes_Array> {
  const { OriginalPath, thumbPath, scale, orgW, orgH } = shape;
  if (!OriginalPath) return { OriginalImage: '', ImageFilePath: '' };
  const { l, t, r, b } = getImgElmCropCoord(pictureIn(shape, details), shape);
  const own = nameOfCopy(saving, thumbPath || String(OriginalPath));
  return {
    ...{ OriginalImage: String(OriginalPath), ImageFilePath: own, thumbPath: own, scale },
    ...{ ClipLeft: l, ClipRight: orgW - r, ClipTop: t, ClipBottom: orgH - b },
  };
}

export function shapeRecord(saving: Saving, shape: ElementInfo): Shapes_Array {
  const details = shapeOf(shape);
  const { FigureStrokeWidth, FigureStrokePattern, FigureStrokeOpacity, FillOpacity, FillRange } = details;
  const always = timeText(24 * 3600 - 1);
  const record = Object.assign(Shapes_Array(), placeRecord(saving, shape), {
    Start: timeText(0),
    Duration: always,
    DurationPolicy: 1,
    RepeatPeriod: always,
    IsMutable: 'false',
    Rotation: convertAngleMoreThan360(shape.rotation),
    typeName: details.typeName,
    LineColor: changeColorFormat(details.LineColor),
    FillColor: changeColorFormat(details.FillColor),
    ...{ FigureStrokeWidth, FigureStrokePattern, FigureStrokeOpacity, FillOpacity, FillRange },
    OrginalWidth: shape.orgW,
    OriginalHeight: shape.orgH,
    thumbOrgW: details.thumbOrgW,
    thumbOrgH: details.thumbOrgH,
    ...fillRecord(saving, shape, details),
  });
  fillSpecificParaToShapeContObj(record, details);
  return record;
}

function fillFrom(opening: Opening, shape: ElementInfo, details: ShapeDetails, record: Shapes_Array): void {
  const { OriginalImage = '', thumbPath = '' } = record;
  if (!OriginalImage) return;
  const [left, top, right, bottom] = [
    record.ClipLeft,
    record.ClipTop,
    record.ClipRight,
    record.ClipBottom,
  ].map((value) => numberOr(0, value)) as [number, number, number, number];
  Object.assign(shape, {
    OriginalPath: OriginalImage,
    thumbPath: ownCopy(opening, thumbPath, OriginalImage),
    scale: numberOr(1, record.scale) || 1,
  });
  const picture = pictureIn(shape, details);
  const seen = { l: left, t: top, r: shape.orgW - right, b: shape.orgH - bottom };
  setElmOffsetFrmCropCoord(picture, shape, seen);
  const { w, h, xOffset, yOffset, initXOffset, initYOffset } = picture;
  Object.assign(shape, { xOffset, yOffset, initXOffset, initYOffset });
  Object.assign(details, { w, h });
}

export function shapeFrom(opening: Opening, record: Shapes_Array): ElementInfo {
  const usual = shapeInfoTempObj();
  const looks = (name: 'FigureStrokeOpacity' | 'FigureStrokeWidth' | 'FigureStrokePattern' | 'FillOpacity') =>
    numberOr(usual[name], record[name]);
  const details: ShapeDetails = {
    ...usual,
    typeName: record.typeName,
    LineColor: changeToRgb(record.LineColor ?? ''),
    FillColor: changeToRgb(record.FillColor ?? ''),
    FigureStrokeOpacity: looks('FigureStrokeOpacity'),
    FigureStrokeWidth: looks('FigureStrokeWidth'),
    FigureStrokePattern: looks('FigureStrokePattern'),
    FillOpacity: looks('FillOpacity'),
    FillRange: numberOr(0, record.FillRange),
    thumbOrgW: numberOr(0, record.thumbOrgW),
    thumbOrgH: numberOr(0, record.thumbOrgH),
  };
  fillSpecificParaToShapeTemObj(record, details);
  const type: ShapeType = getShapeTypeOfSameCategory(record.typeName, record.elementName) ?? shapeInfo.RECT;
  const [width, height] = [numberOr(0, record.OrginalWidth), numberOr(0, record.OriginalHeight)];
  const shape = Object.assign(elementInfo(width, height, '', type), placeFrom(opening, record), {
    rotation: numberOr(0, record.Rotation),
    shapeDetails: details,
  });
  fillFrom(opening, shape, details, record);
  return shape;
}
