import { getParseIntInDec } from '../../base/model/numbers';
import { isModelType, JVX_MODEL, type ModelType, QKN_MODEL } from '../../base/model/playerTypes';
import { getLocalStorageValue } from './stores';

/** The model type of the displays that the app designs for. */
export function getActivePlayerType(): ModelType {
  const type = getParseIntInDec(getLocalStorageValue('player_type'));
  return isModelType(type) ? type : QKN_MODEL;
}

/** The model type recorded for a display that isn't of the active one. */
export function getUnSupportedPlayerType(): number {
  return getLocalStorageValue('player_type') === String(QKN_MODEL) ? JVX_MODEL : QKN_MODEL;
}

/** The folder of the active model type's designs and schedules, below the root. */
export function getContentsRootPath(): string {
  return getLocalStorageValue('CONTENTS_ROOT');
}
