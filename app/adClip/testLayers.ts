import { type Layer, layerType, type Slot } from '../../phone/contract/adClip';
import type { Editor } from '../template/canvas/editor';
import { startFrameGestures } from '../template/gestures/frameGestures';
import { aspectFillAllElementOfFrame } from '../template/model/places/imageFit';
import { withElement, withFrame } from '../template/model/testDesigns';
import { select as selectThing } from '../template/selection/select';
import { begin, keepPhoto, openCanvas } from '../template/testCanvas';
import { IMAGE, STICKER, TEXT } from '../workbench/model/constants';
import { toggle } from '../workbench/openPanels';
import { type ClipScreen, shownScene } from './clipScreen';
import { select } from './design/select';
import { addLayer } from './model/layers';
import { newLayer } from './model/records';
import { proposalFor } from './model/testSlots';
import { openClipScreen, openDesign } from './testClip';

/** The shop's name below the first photo. */
const shopName = (decoration: Layer): Layer => ({
  ...decoration,
  nLayerType: layerType.LAYER_TEXT,
  layerSourcePosition: { nWidth: 1808, nHeight: 220, leftTopPosition: { xPos: 56, yPos: 844 } },
  textInformation: {
    nTextFontSize: 136,
    FillColor: '',
    TextColor: '(23,52,59,100)',
    TextFontname: 'NotoSans-Regular',
    TextHAlign: 'left',
    TextVAlign: 'middle',
    TextHTML: 'Anna &amp; Ben',
  },
});

/** Begins with the design of a clip: one photo, with the shop's name over it. Answers the engine's slots. */
export function openScene(screen: ClipScreen, photo: string): Slot[] {
  const slots = proposalFor([photo]);
  for (const { arrLayer } of slots) if (arrLayer[1]) arrLayer.push(shopName(arrLayer[1]));
  openDesign(screen, slots);
  return slots;
}

type Box = [x: number, y: number, w: number, h: number];

/** What lies over a photo at most, besides a theme's decoration. */
const things = Array.from({ length: 10 }, (_, index) => ({
  type: index % 3 ? STICKER : TEXT,
  box: [(index * 83) % 900, (index * 41) % 500, 80, 50] as Box,
}));
const sticker = '/www/resource/img/sticker/sticker_001.png';
const words = 'Fresh flowers';

const whenLoaded = () => Promise.all([...document.images].map((image) => image.decode()));

/** For the figures of speed: a scene as full as scenes get, the last thing selected. */
export async function openFullScene(): Promise<ClipScreen> {
  const screen = openClipScreen();
  openScene(screen, await keepPhoto(1));
  const scene = shownScene(screen);
  if (!scene) return screen;
  Object.assign(scene, { layers: scene.layers.slice(0, 1), layerOrder: [0] });
  for (const { type, box } of things) {
    const [x, y, w, h] = box;
    const look = type === TEXT ? { text: words } : { textImageSrc: sticker };
    screen.selected = addLayer(scene, { ...newLayer({ x, y, w, h }), elmType: type, ...look });
  }
  screen.draw();
  await whenLoaded();
  return screen;
}

/** The same things in the editor of designs. */
export async function openFullDesign(): Promise<Editor> {
  const editor = openCanvas();
  const { design } = editor;
  const { w, h } = design.mainFrame;
  const frame = withFrame(design, [IMAGE], [0, 0, w, h]);
  const [photo] = frame.element;
  if (photo) Object.assign(photo, { imageSrc: await keepPhoto(1), orgW: 4000, orgH: 3000 });
  aspectFillAllElementOfFrame(frame, design.modelType);
  for (const { type, box } of things) {
    const element = withElement(design, type, box);
    if (element.textElms[0]) element.textElms[0].text = words;
    else element.imageSrc = sticker;
  }
  begin(editor);
  await whenLoaded();
  return editor;
}

/** The photo below them is being cropped. */
export async function openCroppedScene(): Promise<void> {
  const screen = await openFullScene();
  select(screen);
}

export async function openCroppedDesign(): Promise<void> {
  const editor = await openFullDesign();
  startFrameGestures(editor);
  selectThing(editor, { kind: 'frame', id: 'tplFrameId_0' });
  toggle(editor, 'crop');
}
