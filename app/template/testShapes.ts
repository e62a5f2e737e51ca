import { type ShapeType, shapeInfo } from '../../base/model/shapes';
import { shapePicture } from './drawing/shapes/shapePicture';
import { newElementFromTile } from './model/additions/newElements';
import { STICKER } from './model/constants';
import type { Design } from './model/design';
import { idOfElement } from './model/lookup';
import type { ElementInfo } from './model/records';
import { chosenMedium, withElement } from './model/testDesigns';
import { addFloatingElement } from './model/verbs/elements';
import { placeItem } from './model/verbs/placeItem';
import { begin, keepPhoto, openCanvas } from './testCanvas';
import { timeOfSteps } from './testPhotos';
import { inTimesOfPlainOnes } from './testTexts';

/* For the figures of speed: what shapes take. */

const place = { x: 300, y: 100, w: 400, h: 300 };

function addShape(design: Design, type: ShapeType): ElementInfo {
  const shape = Object.assign(newElementFromTile(design, type, place, place), place);
  addFloatingElement(design, shape);
  return shape;
}

/** The pictures of 20 shapes, in times of plain ones. */
export function measureShapePictures(): Promise<number> {
  const { design } = openCanvas(5);
  const shapes = Object.values(shapeInfo).slice(0, 20);
  return inTimesOfPlainOnes(
    shapes.map((type) => {
      const shape = addShape(design, type);
      return () => shapePicture(design, shape);
    }),
  );
}

/** A step of resizing a shape that is filled with a photo, in times of one of a sticker as large. */
export async function measureResize(): Promise<number> {
  const photo = await keepPhoto(5);
  const editor = openCanvas(5);
  const { design } = editor;
  const timeOfResize = async () => {
    begin(editor);
    await Promise.all([...document.images].map((image) => image.decode()));
    return timeOfSteps('.at4');
  };
  withElement(design, STICKER, [place.x, place.y, place.w, place.h]).imageSrc = photo;
  const ofSticker = await timeOfResize();
  const shape = addShape(design, shapeInfo.STAR);
  const item = { ...chosenMedium('image'), imgPath: photo, orgW: 1920, orgH: 1080 };
  placeItem(design, { kind: 'fillShape', item, id: idOfElement(design, shape) });
  return (await timeOfResize()) / ofSticker;
}
