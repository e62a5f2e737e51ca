import { isPointInsideRect, type Point } from '../../../base/model/geometry';
import { DECO_IMAGE } from '../../workbench/model/constants';
import { closeBelow, closeOpened, toggle } from '../../workbench/openPanels';
import { type ClipScreen, shownScene } from '../clipScreen';
import type { ElementInfo } from '../model/records';
import { isCropableSlot } from '../model/slots';

/** What lies over a scene at a point of the canvas: the topmost caption or sticker, by its place. */
export function layerAt({ elmLyrArr, textElms }: ElementInfo, point: Point): number | undefined {
  return elmLyrArr.findLast((place) => {
    const layer = textElms[place];
    return layer && layer.elmType !== DECO_IMAGE && isPointInsideRect(point, layer);
  });
}

/** Selects a caption, a sticker, or the photo, whose only tool is the crop; without a photo of its own, nothing. */
export function select(screen: ClipScreen, selected: ClipScreen['selected']): void {
  const scene = shownScene(screen);
  if (!screen.proposal || !scene) return;
  closeBelow(screen);
  const isPhoto = selected === 'photo';
  const canBeSelected = !isPhoto || (isCropableSlot(scene.slotType) && scene.OriginalPath !== '');
  screen.selected = canBeSelected ? selected : undefined;
  screen.isTileBarOpen = false;
  screen.proposal.clip.isEdited = true;
  if (isPhoto && canBeSelected) toggle(screen, 'crop');
  screen.draw();
}

export function selectAt(screen: ClipScreen, point: Point): void {
  const scene = shownScene(screen);
  if (scene) select(screen, layerAt(scene, screen.onCanvas(point)) ?? 'photo');
}

/** A tap beside everything: closes what is open and lets go of what is selected. */
export function deselect(screen: ClipScreen): void {
  closeBelow(screen);
  screen.selected = undefined;
  screen.draw();
}

/** The back key closes one thing after the other. */
export function closeLast(screen: ClipScreen): void {
  if (screen.opened) closeOpened(screen);
  else if (screen.selected === undefined) screen.isTileBarOpen = false;
  else screen.selected = undefined;
  screen.draw();
}
