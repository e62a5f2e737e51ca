import type { ModelType } from '../../base/model/playerTypes';
import { isIOS } from '../common/device';
import { getSystemRootPath } from '../common/systemRoot';
import type { LfdContext } from '../lfd/context';

/** Returns what the documents of designs for a model type depend on. */
export const contextFor = (
  globlePlayerType: ModelType,
  templateFlag: LfdContext['templateFlag'],
  stickers = { StickerCount: 0 },
): LfdContext => ({
  templateFlag,
  globlePlayerType,
  isIOS: isIOS(),
  systemRootPath: getSystemRootPath(),
  stickers,
});
