import { PORTRAIT } from '../../../common/model/constants';
import type { Rect } from '../../../common/model/geometry';
import { retrieveFileName } from '../../../common/model/paths';
import { JVX_MODEL } from '../../../common/model/playerTypes';
import { freeName, type Saving } from './saving';

/*
 * The oldest displays neither cut nor turn pictures, and lie on their side in portrait: for them the phone makes copies
 * that are as they are to be seen.
 */

const folder = 'ImageOp';

export const liesOnItsSide = ({ design }: Saving) =>
  design.modelType === JVX_MODEL && design.orientation === PORTRAIT;

/** Has a picture turned for a display that lies on its side, under the name that the design gives it. */
export function turnForPortrait(saving: Saving, source: string, name: string): void {
  if (liesOnItsSide(saving))
    saving.pictureJobs.push({ source, name: `${folder}/${retrieveFileName(name)}`, rotation: 270 });
}

/** Has the seen part of a photo cut out and turned; answers the copy's name, if the display needs one. */
export function cutAndTurn(saving: Saving, source: string, rotation: number, part: Rect | undefined): string {
  const angle = rotation + (liesOnItsSide(saving) ? 270 : 0);
  if (saving.design.modelType !== JVX_MODEL || (!part && angle === 0)) return '';
  const name = freeName(saving, `${folder}/${retrieveFileName(source)}`);
  saving.pictureJobs.push({ source, name, rotation: angle, ...(part && { part }) });
  return retrieveFileName(name);
}
