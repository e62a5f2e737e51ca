import type { Point, Size, TurnedRect } from '../../../base/model/geometry';
import { getNextCopyLocation, type StickerCopyInfo, stickerCopyInfo } from './stickerCopies';

/** A series of copies of a sticker, as long as that stays where it is. */
export interface CopySeries extends Point {
  sticker: TurnedRect;
  last: StickerCopyInfo;
}

/** Where the next copy of a sticker goes: beside it, or beside the last one of its series. */
export function nextCopy(
  series: CopySeries | undefined,
  sticker: TurnedRect,
  canvas: Readonly<Size>,
): CopySeries {
  const { x, y } = sticker;
  const goesOn = series?.sticker === sticker && series.x === x && series.y === y;
  const last = goesOn ? series.last : stickerCopyInfo(sticker);
  return { sticker, x, y, last: getNextCopyLocation(sticker, last, canvas) };
}
