import { getParseIntInDec } from '../../base/model/numbers';
import {
  contentsRootOf,
  isModelType,
  JVX_MODEL,
  type ModelType,
  modelTypeOf,
  QKN_MODEL,
} from '../../base/model/playerTypes';
import { getLocalStorageValue } from './webStorage';

/** The model type that this page works for. Another one may be chosen in a second tab: that is for other pages. */
let ownType: ModelType | undefined;

function typeChosenLast(): ModelType {
  const type = getParseIntInDec(getLocalStorageValue('player_type'));
  return isModelType(type) ? type : QKN_MODEL;
}

/** Has this page stay with the type of the design or schedule that it opens, or else with the one chosen last. */
export function keepPlayerType(path = ''): void {
  ownType = modelTypeOf(path) ?? typeChosenLast();
}

/** The model type of the displays that the app designs for. */
export const getActivePlayerType = (): ModelType => ownType ?? typeChosenLast();

/** The model type recorded for a display that isn't of the active one. */
export function getUnSupportedPlayerType(): number {
  return getLocalStorageValue('player_type') === String(QKN_MODEL) ? JVX_MODEL : QKN_MODEL;
}

/** The folder of the active model type's designs and schedules, below the root. */
export function getContentsRootPath(): string {
  return ownType ? contentsRootOf(ownType) : getLocalStorageValue('CONTENTS_ROOT');
}
