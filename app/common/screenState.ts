import { LANDSCAPE, STEP_ONE } from '../../base/model/constants';

/** What the parts of one screen share while it lives; nothing of it survives the move to another screen. */
export const screenState = {
  /** the editor's step: `STEP_ONE` or `STEP_TWO` */
  currStep: STEP_ONE as string,
  /** The phone's gallery covers the lower part of the screen. */
  isGalleryOpen: false,
  /** The phone's handwriting pad covers the screen; the back key does nothing meanwhile. */
  isHandwritingOpen: false,
  /** orientation of the design: `LANDSCAPE` or `PORTRAIT` */
  orientationMode: LANDSCAPE as number,
  /** whether the gallery may glide in */
  isAnimNeeded: false,
  /** how many TV input sources lie in the drop area: 0 or 1 */
  srcCounter: 0,
};
