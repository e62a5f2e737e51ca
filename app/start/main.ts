import { listenToBackKey } from '../../phone/page/backKey';
import { closeApp } from '../../phone/page/closeApp';
import { getActiveStoreName } from '../common/activeStore';
import { text } from '../common/model/texts';
import { getUrlVars, openScreen, returnToHome } from '../common/navigation';
import { startScreen } from '../common/startScreen';
import { getLocalStorageValue, setSessionStorageValue } from '../common/stores';
import { showToast } from '../common/toast';
import { closeGenericPopUp, genericPopUpObj } from '../common/widgets/dialog';
import { isTimePickerOpen } from '../common/widgets/timePicker';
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
  let store: ReturnType<typeof startStoreScreen> | undefined;
  let model: ReturnType<typeof showModelSelection> | undefined;

  const backToSettings = () => {
    setSessionStorageValue('modelFromSettings', 'true');
    openScreen('settings/Settings');
  };
  const chooseModel = () => {
    model = showModelSelection(main, isChange, {
      hasBegun: stopMusic,
      chosen: isChange ? backToSettings : returnToHome,
    });
  };
  if (view.view === 'model') chooseModel();
  else
    store = startStoreScreen(main, view, {
      hasModelType: hasModelType(),
      chooseModel,
      saved() {
        exitCounter = 0;
      },
    });

  const goBack = () => {
    if (genericPopUpObj.isPopUpVisible()) closeGenericPopUp();
    else if (model?.isHelpOpen()) model.closeHelp();
    else if (model) {
      if (isChange) backToSettings();
    } else store?.QuitEditStore();
  };
  const exit = () => {
    if (exitCounter > 0) {
      stopMusic();
      closeApp();
      return;
    }
    exitCounter = 1;
    showToast(text('index', 'COM_PDX_SID_PRESS_AGAIN_TO_EXIT_THIS_APPLICATION'));
  };
  listenToBackKey(() => {
    if (isTimePickerOpen()) store?.closeTimePicker();
    else if (hasModelType()) goBack();
    else exit();
  });
}

// The start address leads here. With all set up there is nothing to ask.
if (location.hash === '#launch' && hasStore() && hasModelType()) returnToHome();
else
  startScreen(async () => {
    await loadStoreInfo();
    const main = document.querySelector('main');
    if (main) start(main);
  });
