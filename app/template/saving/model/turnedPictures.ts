import { PORTRAIT } from '../../../../base/model/constants';
import { retrieveFileName } from '../../../../base/model/paths';
import { JVX_MODEL } from '../../../../base/model/playerTypes';
import type { CropCoord } from '../../../workbench/model/pictureFit';
import type { ElementInfo } from '../../model/records';
import { type Saving, takeName } from './saving';

/*
 * The oldest displays neither cut nor turn pictures, and lie on their side in portrait: for them the phone makes copies
 * that are as they are to be seen.
 */

const folder = 'ImageOp';

export const liesOnItsSide = ({ design }: Saving) =>
  design.modelType === JVX_MODEL && design.orientation === PORTRAIT;

/** Has a picture of the folder turned for a display that lies on its side; it keeps its name. */
export function turnForPortrait(saving: Saving, copy: string): void {
  if (liesOnItsSide(saving))
    saving.pictureJobs.push({ source: '', copy, name: `${folder}/${retrieveFileName(copy)}`, rotation: 270 });
}

/** Has the seen part of a photo cut out and turned; answers the name of that, if the display needs it. */
export function cutAndTurn(
  saving: Saving,
  photo: ElementInfo,
  copy: string,
  { l, t, r, b }: CropCoord,
): string {
  const { orgW, orgH, rotation, OriginalPath } = photo;
  const angle = rotation + (liesOnItsSide(saving) ? 270 : 0);
  const isWhole = l + t + (orgW - r) + (orgH - b) < 1;
  if (saving.design.modelType !== JVX_MODEL || (isWhole && angle === 0)) return '';
  const source = String(OriginalPath);
  // The ending says in which format it is written: of those that these displays know, the copy always has one.
  const named = source && !/\.(webp|avif)$/i.test(source) ? source : copy;
  const name = takeName(saving, `${folder}/${retrieveFileName(named)}`);
  const cut = { part: { x: l, y: t, w: r - l, h: b - t }, size: { w: orgW, h: orgH } };
  saving.pictureJobs.push({ source, copy, name, rotation: angle, ...(!isWhole && { cut }) });
  return retrieveFileName(name);
}
