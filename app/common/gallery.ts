import { DEFAULT_VALUE } from '../../base/model/constants';
import { screenState } from './screenState';

type AddGallery = (show: boolean, galleryStep: string | number, mode: number) => void;

/** Closes the gallery through the screen's own `addGallery`; answers whether it was open. */
export function hideGallery(
  addGallery: AddGallery,
  galleryStep: string | number,
  isAnimNeeded: boolean,
): boolean {
  if (!screenState.isGalleryOpen) return false;
  screenState.isAnimNeeded = isAnimNeeded;
  addGallery(false, galleryStep, DEFAULT_VALUE);
  return true;
}
