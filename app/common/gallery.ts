import { DEFAULT_VALUE, type Orientation } from '../../base/model/constants';
import { logError } from './logger';
import { type GalleryItem, mUiHandler } from './plugins/uiHandler';
import { showFailure } from './toast';

/** What the phone's gallery is opened for, and who hears of it. */
interface Opening {
  /** `GALLERY_STEP1` to have media ticked, `GALLERY_STEP2` to have them dragged, `GALLERY_STEP_BG` for backgrounds */
  step: number;
  /** of the design */
  orientation: Orientation;
  /** how many TV input sources it shows already: 0 or 1 */
  sources?: number;
  /** what was ticked before */
  selected?: GalleryItem[];
  /** how many backgrounds there are already */
  backgrounds?: number;
  /** the one kind of media that is wanted */
  mode?: number;
  /** Hears each item that is dropped on the canvas, or the list of those that were ticked; that closes the gallery. */
  report(event: unknown): void;
  /** The user has closed it. */
  closed(): void;
}

/** It covers the lower part of the screen. */
let opening: Opening | undefined;

export const isGalleryOpen = (): boolean => opening !== undefined;

export function openGallery(asked: Opening): void {
  const { step, orientation, sources = 0, selected = null, backgrounds = 0, mode = DEFAULT_VALUE } = asked;
  const end = () => {
    if (opening === asked) opening = undefined;
  };
  const report = (event: unknown) => {
    if (Array.isArray(event)) end();
    asked.report(event);
  };
  const fail = () => {
    end();
    asked.closed();
  };
  opening = asked;
  const values = [step, String(orientation), false, sources, selected, backgrounds, mode] as const;
  mUiHandler.addGallery(report, fail, true, ...values);
}

export function hideGallery(): void {
  if (!opening) return;
  opening = undefined;
  mUiHandler.hideGallery().catch((error: Error) => showFailure(error, 'hideGallery'));
}

/** Has it make way for what takes the whole screen. Answers what brings it back as it was opened, if it was there. */
export function setGalleryAside(): (() => void) | undefined {
  const former = opening;
  hideGallery();
  return former && (() => openGallery(former));
}

/** Keeps fingers from it while something covers the screen. */
export function coverGallery(isCovered: boolean): void {
  if (!opening) return;
  mUiHandler.addOverLay(isCovered).catch((error: Error) => logError(error.message, 'coverGallery'));
}
