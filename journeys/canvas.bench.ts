import { afterAll, beforeAll, test } from 'vitest';
import { openSources, type Sources, slowDown, sourceModule } from './app';
import { report } from './figures';

let sources: Sources;

beforeAll(async () => {
  sources = await openSources({ viewport: { width: 1280, height: 720 } });
});

afterAll(() => sources.close());

/** Opens a module of the sources in a page of its own. */
async function open<Module>(name: string) {
  const page = await sources.openPage();
  return { page, module: await sourceModule<Module>(page, name) };
}

test('a drag over a full canvas', async () => {
  const { page, module } = await open<typeof import('../app/template/testCanvas')>('app/template/testCanvas');
  const { one, several } = await module.evaluate(({ measureDrag }) => measureDrag());
  report('A step of a drag among 100 elements and 10 photos, against plain nodes', one, 1);
  report('A step with 20 of them selected, against plain nodes', several, 2.4);
  await slowDown(page);
  const late = await module.evaluate(({ lateFrames }) => lateFrames());
  report('Late frames in 100 on a slow phone, beyond those of a script', late, 6);
});

test('shapes: their pictures, and resized with a photo', async () => {
  const { module } = await open<typeof import('../app/template/testShapes')>('app/template/testShapes');
  const pictures = await module.evaluate(({ measureShapePictures }) => measureShapePictures());
  report('Pictures of 20 shapes, against filling and exporting 20 surfaces', pictures, 1.7);
  const resize = await module.evaluate(({ measureResize }) => measureResize());
  report('A step of resizing a shape with a photo, against plain nodes', resize, 1.1);
});

test('photos: dropped, their frames moved, cropped', async () => {
  const { module } = await open<typeof import('../app/template/testPhotos')>('app/template/testPhotos');
  const drop = await module.evaluate(({ measureDrop }) => measureDrop());
  report('A dropped photo is seen, against an empty page that shows it', drop, 1.5);
  const { edge, crop } = await module.evaluate(({ measureFrames }) => measureFrames());
  report('A step of an edge among 9 photos, against plain nodes', edge, 1.8);
  report('A step of a crop, against plain nodes', crop, 0.85);
});

test('what fingers do to a scene of an ad clip', async () => {
  const { module } = await open<typeof import('../app/adClip/testLayers')>('app/adClip/testLayers');
  const { thing, crop } = await module.evaluate(({ measureScene }) => measureScene());
  report('A step of a drag among 10 things over a photo, against plain nodes', thing, 0.45);
  report('A step of shifting a crop below them, against plain nodes', crop, 0.7);
});
