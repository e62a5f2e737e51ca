import { html, type TemplateResult } from 'lit-html';
import { isPointInsideRect } from '../../../base/model/geometry';
import { onFinger, onGesture } from '../../../base/touch/fingers';
import { cropReach, cropShade, cropTask, undoCrop } from '../../workbench/crop';
import { type GestureKind, gestureOf } from '../../workbench/gestures';
import { beginPan, type Pan, panTo } from '../../workbench/model/cropping';
import { targetOf } from '../../workbench/model/targets';
import { closeOpened, toggle } from '../../workbench/openPanels';
import { type ClipScreen, CROP, isCropping, shownScene } from '../clipScreen';
import { followPhotos } from '../crops';
import type { Clip, ClipScene } from '../model/records';

/** Begins to crop the shown photo. Anew, it has another point to return to. */
export function cropPhoto(screen: ClipScreen): void {
  if (screen.opened && isCropping(screen)) screen.opened.edit = screen.hold(CROP);
  else toggle(screen, 'crop');
}

/** Keeps the crop, and has the engine cut it out. */
function finishCrop(screen: ClipScreen, clip: Clip, scene: ClipScene): void {
  if (screen.opened) screen.opened.edit = undefined;
  closeOpened(screen);
  scene.isCropDue = true;
  clip.isEdited = true;
  followPhotos(screen);
}

/** The crop's own head and slider. */
export const cropTools = (screen: ClipScreen, clip: Clip, scene: ClipScene): TemplateResult =>
  cropTask(screen, clip.mainFrame, scene, () => finishCrop(screen, clip, scene));

/** What lies over a photo that is cropped: the rest of it in the dark, and what takes the fingers. */
export const cropCover = ({ mainFrame: { w, h } }: Clip, scene: ClipScene): TemplateResult => html`
  ${cropShade({ w, h }, scene)}
  <div class="coverDivCls selected" data-owner="photo" style="width: ${w}px; height: ${h}px">${cropReach(scene)}</div>`;

/** Shifts the photo. */
const pan: GestureKind<ClipScreen, Pan> = {
  targets(screen, id) {
    const scene = shownScene(screen);
    return scene && [targetOf(id, { x: 0, y: 0, ...scene })];
  },
  code: () => 0,
  begin(screen, _targets, finger) {
    const [clip, scene] = [screen.proposal?.clip, shownScene(screen)];
    return clip && scene && beginPan(clip.mainFrame, scene, finger);
  },
  move(screen, step, finger) {
    // The crop may have been left while the finger is still there.
    if (isCropping(screen)) panTo(step, finger);
    return undefined;
  },
};

/** Binds what fingers do to a photo that is cropped, once for the life of the screen. */
export function startCropping(screen: ClipScreen): void {
  onGesture(document, '.cropReach', 'one', gestureOf(screen, pan));
  onFinger(document, 'tap', '.cropReach', (event) => {
    event.stopPropagation();
    const { proposal } = screen;
    if (!proposal || screen.gesture) return;
    // An enlarged photo lies beside the canvas, too.
    const { w, h } = proposal.clip.mainFrame;
    if (isPointInsideRect(screen.onCanvas(event.detail), { x: 0, y: 0, w, h })) cropPhoto(screen);
    else undoCrop(screen);
  });
}
