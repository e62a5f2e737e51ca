import type { SAVE_AND_SCHEDULE_TEMPLATE, SAVE_TEMPLATE, UPLOAD_TEMPLATE } from '../../base/model/constants';

/** What a document depends on besides its design. */
export interface LfdContext {
  /** What it is written for. Copies for displays leave out what only the app reads. */
  templateFlag: typeof SAVE_TEMPLATE | typeof SAVE_AND_SCHEDULE_TEMPLATE | typeof UPLOAD_TEMPLATE;
  /** the active model type, also in copies for other types */
  globlePlayerType: number;
  isIOS: boolean;
  /** where the app's private folder lies */
  systemRootPath: string;
  /** the stickers that this screen has written so far, in all its documents */
  stickers: { StickerCount: number };
}
