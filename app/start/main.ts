import { text } from '../../base/model/texts';
import { opened } from '../../phone/page/backKey';
import { closeApp } from '../../phone/page/closeApp';
import { getActiveStoreName } from '../common/activeStore';
import { getUrlVars, openScreen, returnToHome } from '../common/navigation';
import { startScreen } from '../common/startScreen';
import { getLocalStorageValue, setSessionStorageValue } from '../common/stores';
import { showToast } from '../common/toast';
import { startView } from './model/startView';
import { showModelSelection } from './modelChoice';
import { playBackgroundmusic } from './music';
import { loadStoreInfo, startStoreScreen } from './storeScreen';

const hasStore = () => getActiveStoreName() !== '';
const hasModelType = () => getLocalStorageValue('player_type') !== '';

function start(main: HTMLElement): void {
  const query = getUrlVars();
  const view = startView(query, hasStore(), hasModelType());
  const isChange = query.WhereFrom === 'Model';
  const stopMusic = playBackgroundmusic();
  /** presses of the back key while no model type is chosen */
  let exitCounter = 0;

  const backToSettings = () => {
    setSessionStorageValue('modelFromSettings', 'true');
    openScreen('settings/Settings');
  };
  const chooseModel = () =>
    showModelSelection(main, isChange, {
      hasBegun: stopMusic,
      chosen: isChange ? backToSettings : returnToHome,
    });
  const exit = () => {
    if (exitCounter > 0) {
      stopMusic();
      closeApp();
      return;
    }
    exitCounter = 1;
    showToast(text('index', 'COM_PDX_SID_PRESS_AGAIN_TO_EXIT_THIS_APPLICATION'));
  };

  let leave: () => void = backToSettings;
  if (view.view === 'model') chooseModel();
  else
    leave = startStoreScreen(main, view, {
      hasModelType: hasModelType(),
      chooseModel,
      saved() {
        exitCounter = 0;
      },
    }).QuitEditStore;
  opened(hasModelType() ? leave : exit);
}

// The start address leads here. With all set up there is nothing to ask.
if (location.hash === '#launch' && hasStore() && hasModelType()) returnToHome();
else
  startScreen(async () => {
    await loadStoreInfo();
    const main = document.querySelector('main');
    if (main) start(main);
  });
