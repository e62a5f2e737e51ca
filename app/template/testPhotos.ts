import { fileAddress } from '../../base/model/paths';
import { toggle } from '../workbench/openPanels';
import { dropItem } from './actions/dropItem';
import type { Editor } from './canvas/editor';
import { startFrameGestures } from './gestures/frameGestures';
import { newHistory } from './history/edits';
import { FIXED_LAYOUT, IMAGE } from './model/constants';
import { addEdgesToGrid } from './model/places/gridLines';
import { aspectFillAllElementOfFrame } from './model/places/imageFit';
import { chosenMedium, withFrame } from './model/testDesigns';
import { select } from './selection/select';
import { keepPhoto, openCanvas } from './testCanvas';

/* For the figures of speed: what photos take on the canvas. */

const median = (values: number[]) =>
  values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)] ?? Number.NaN;
const nextFrame = () => new Promise<number>((resolve) => requestAnimationFrame(resolve));

/** A layout of nine frames in three rows, each with a photo; the first one is selected. */
async function openNinePhotos(): Promise<Editor> {
  const editor = openCanvas();
  startFrameGestures(editor);
  const { design } = editor;
  design.frameLayout = FIXED_LAYOUT;
  const [w, h] = [design.mainFrame.w / 3, design.mainFrame.h / 3];
  for (let index = 0; index < 9; index++) {
    const frame = withFrame(design, [IMAGE], [w * (index % 3), h * Math.trunc(index / 3), w, h]);
    const [photo] = frame.element;
    if (photo) Object.assign(photo, { imageSrc: await keepPhoto(index + 1), orgW: 4000, orgH: 3000 });
    addEdgesToGrid(design, frame);
    aspectFillAllElementOfFrame(frame, design.modelType);
  }
  editor.history = newHistory(design);
  select(editor, { kind: 'frame', id: 'tplFrameId_0' });
  await Promise.all([...document.images].map((image) => image.decode()));
  return editor;
}

/** The median time of a step in which a finger moves something, with all that it takes until everything has its place. */
export async function timeOfSteps(selector: string): Promise<number> {
  const held = document.querySelector(selector) as HTMLElement;
  const { left, top, width, height } = held.getBoundingClientRect();
  const [x, y] = [left + width / 2, top + height / 2];
  const finger = (type: string, clientX: number, clientY: number) =>
    held.dispatchEvent(new PointerEvent(type, { clientX, clientY, pointerId: 9, buttons: 1, bubbles: true }));
  const times: number[] = [];
  finger('pointerdown', x, y);
  const stepsAtOnce = 10;
  for (let round = 0; round < 30; round++) {
    await nextFrame();
    const start = performance.now();
    // A slow phone is played by halting the page again and again: a single step may slip through.
    for (let step = round; step < round + stepsAtOnce; step++) {
      finger('pointermove', x + ((step * 7) % 100) - 50, y + ((step * 3) % 40) - 20);
      held.getBoundingClientRect();
    }
    times.push((performance.now() - start) / stepsAtOnce);
  }
  finger('pointerup', x, y);
  return median(times);
}

export async function measureFrames(): Promise<{ edge: number; crop: number }> {
  const editor = await openNinePhotos();
  const edge = await timeOfSteps('.handle.side4');
  toggle(editor, 'crop');
  return { edge, crop: await timeOfSteps('.selected.coverDivCls') };
}

/**
 * How long it takes until a photo that was dropped is seen on the canvas, in times of what an empty page needs to load
 * and show the same file.
 */
export async function measureDrop(): Promise<number> {
  const [drops, plain]: [number[], number[]] = [[], []];
  for (let round = 0; round < 15; round++) {
    const [one, other] = [await keepPhoto(100 + 2 * round), await keepPhoto(101 + 2 * round)];
    document.body.innerHTML = '';
    await nextFrame();
    let start = performance.now();
    const image = new Image(600);
    image.src = fileAddress(one);
    document.body.append(image);
    await image.decode();
    await nextFrame();
    plain.push(performance.now() - start);

    const editor = openCanvas();
    await nextFrame();
    start = performance.now();
    const item = { ...chosenMedium('image'), imgPath: other, orgW: 4000, orgH: 3000 };
    await dropItem(editor, item, { x: 500, y: 300 });
    await document.querySelector<HTMLImageElement>('#tplFrameId_0_Img')?.decode();
    await nextFrame();
    drops.push(performance.now() - start);
  }
  return median(drops) / median(plain);
}
