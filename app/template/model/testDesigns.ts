import { LANDSCAPE } from '../../common/model/constants';
import { FIXED_LAYOUT } from './constants';
import { addInnerFrame, type Design, newDesign } from './design';
import { isTextKind } from './elementKinds';
import { addFloatingElement } from './elementOrder';
import { type ElementInfo, elementInfo, type FrameInfo, frameInfo, textInfo } from './records';

type Place = [x: number, y: number, w: number, h: number];

/** For tests: an empty design on a canvas of 1000 x 562 pixels, or 562 x 1000 in portrait. */
export function testDesign(modelType: number, frameLayout = FIXED_LAYOUT, orientation = LANDSCAPE): Design {
  const design = newDesign(orientation, frameLayout, modelType, { w: 1280, h: 720 });
  const [w, h] = orientation === LANDSCAPE ? [1000, 562] : [562, 1000];
  Object.assign(design.mainFrame, { x: 0, y: 0, w, h });
  return design;
}

/** Adds a frame that holds one element for each type. */
export function withFrame(design: Design, types: number[], place: Place = [0, 0, 100, 100]): FrameInfo {
  const frame = frameInfo(...place);
  frame.element = types.map((type) => elementInfo(640, 360, '', type));
  addInnerFrame(design, frame);
  return frame;
}

/** An element that stands at a place. */
export function elementAt(type: number, place: Place = [0, 0, 10, 10], rotation = 0): ElementInfo {
  const element = elementInfo(0, 0, '', type);
  const [x, y, w, h] = place;
  if (isTextKind(type)) element.textElms = [textInfo(...place)];
  else Object.assign(element, { x, y, w, h, rotation });
  return element;
}

export function withElement(design: Design, type: number, place?: Place, rotation?: number): ElementInfo {
  const element = elementAt(type, place, rotation);
  addFloatingElement(design, element);
  return element;
}
