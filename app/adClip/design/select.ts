import { closeBelow, closeOpened } from '../../workbench/openPanels';
import { type ClipScreen, shownScene } from '../clipScreen';
import { hasPhoto } from '../model/photos';
import { cropPhoto } from './cropping';

/** Selects a caption or sticker by its place, or with none the photo: its only tool is the crop. */
export function select(screen: ClipScreen, selected?: number): void {
  const scene = shownScene(screen);
  if (!screen.proposal || !scene) return;
  closeBelow(screen);
  Object.assign(screen, { selected, isTileBarOpen: false });
  screen.proposal.clip.isEdited = true;
  if (selected === undefined && hasPhoto(scene)) cropPhoto(screen);
  screen.draw();
}

/** A tap beside everything: closes what is open and lets go of what is selected. */
export function deselect(screen: ClipScreen): void {
  closeBelow(screen);
  screen.selected = undefined;
  screen.draw();
}

/** The back key closes one thing after the other; answers whether there was one. */
export function closeLast(screen: ClipScreen): boolean {
  const { opened, selected, isTileBarOpen } = screen;
  if (opened) closeOpened(screen);
  else if (selected !== undefined) screen.selected = undefined;
  else screen.isTileBarOpen = false;
  screen.draw();
  return opened !== undefined || selected !== undefined || isTileBarOpen;
}

/** Closes all that is open, at once. */
export function closeAll(screen: ClipScreen): void {
  screen.isTileBarOpen = false;
  deselect(screen);
}
