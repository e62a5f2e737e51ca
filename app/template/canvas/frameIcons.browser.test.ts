import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { LANDSCAPE, PORTRAIT } from '../../../base/model/constants';
import landscapeAndPortrait from '../../resource/JSON/templates.json';
import stretched from '../../resource/JSON/templates_stretch.json';
import { fillFramesFromID } from '../library/buildDesign';
import { getAllTemplatesIDArray, makeLibraryLoader } from '../library/templateLibrary';
import { FIXED_LAYOUT, IMAGE, STICKER, VIDEO } from '../model/constants';
import { newDesign } from '../model/design';
import { elementInfo } from '../model/records';
import { withElement, withFrame } from '../model/testDesigns';
import { openCanvas } from '../testCanvas';

const load = makeLibraryLoader(async (name) =>
  name === 'templates.json' ? landscapeAndPortrait : stretched,
);

/** Makes everything that is painted on the canvas appear in hit tests, and nothing else. */
const paintedOnly = `
  #tplFrameId_Main :not(.iconBox) { pointer-events: auto !important }
  #mainFrameCoverID, [data-owner] { display: none }`;

const ownerOf = (element?: Element) => element?.closest('.tpl_frameCls')?.id;

test.each([
  [360, 640],
  [800, 1280],
  [1280, 720],
])('at %i x %i, the icon of each slideshow is on top of its own photo in every layout', async (w, h) => {
  await page.viewport(w, h);
  const editor = Object.assign(openCanvas(), { window: { w, h } });
  const style = document.body.appendChild(document.createElement('style'));
  let icons = 0;
  // The other model types have the layouts of type 4.
  for (const modelType of [1, 3, 4] as const)
    for (const orientation of [LANDSCAPE, PORTRAIT] as const) {
      const library = await load(modelType);
      for (const layout of getAllTemplatesIDArray(library, modelType, orientation).All) {
        const design = newDesign(orientation, FIXED_LAYOUT, modelType, editor.window);
        fillFramesFromID(design, library, layout, '/storage/');
        const frames = Object.values(design.innerFrames).filter(({ table }) => !table);
        for (const frame of frames) frame.element = [1, 2].map(() => elementInfo(640, 360, '', IMAGE));
        withElement(design, STICKER, [0, 0, design.mainFrame.w, design.mainFrame.h]);
        // The artwork covers the same places without its pictures.
        for (const element of design.mainFrame.element) if (element) element.imageSrc = '';
        design.bgImage = '';
        editor.design = design;
        editor.draw();
        for (const { id } of frames) {
          const icon = document.getElementById(`${id}_SSStatus`) as HTMLElement;
          const box = icon.getBoundingClientRect();
          const at = (x: number, y: number) =>
            document.elementsFromPoint(box.x + x * box.width, box.y + y * box.height);
          const where = `${id} of ${layout} for model type ${modelType}`;
          style.textContent = paintedOnly;
          for (const [x, y] of [
            [0.5, 0.5],
            [0.2, 0.5],
            [0.8, 0.5],
            [0.5, 0.2],
            [0.5, 0.8],
          ] as const)
            expect(icon.contains(at(x, y)[0] ?? null), where).toBe(true);
          expect(ownerOf(at(0.5, 0.5).find(ownerOf)), where).toBe(id);
          style.textContent = '';
          const isTapped = at(0.5, 0.5).some((element) => icon.contains(element));
          expect(isTapped, where).toBe(false);
          icons++;
        }
      }
    }
  expect(icons).toBeGreaterThan(500);
  const isPainted = () => document.querySelector('.status')?.checkVisibility({ visibilityProperty: true });
  expect(isPainted()).toBe(true);
  editor.isCapturing = true;
  editor.draw();
  expect(isPainted()).toBe(false);
});

test('a video has its icon in the centre', () => {
  const editor = openCanvas();
  const { id } = withFrame(editor.design, [VIDEO], [10, 10, 200, 100]);
  editor.draw();
  const centreOf = (selector: string) => {
    const { x, y, width, height } = (document.querySelector(selector) as Element).getBoundingClientRect();
    return [Math.round(x + width / 2), Math.round(y + height / 2)];
  };
  expect(centreOf(`#${id}_SSStatus`)).toEqual(centreOf(`#${id}`));
});
