import { render } from 'lit-html';
import { LANDSCAPE } from '../../base/model/constants';
import { opened } from '../../phone/page/backKey';
import { registerKeyboardObserver } from '../common/keyboard';
import { startScreen } from '../common/startScreen';
import { getSessionStorageValue } from '../common/stores';
import { shiftRenamePopUp } from '../common/widgets/dialog';
import { updateOrientation } from '../workbench/orientation';
import { followAnalysis } from './analysis';
import { newScreen } from './clipScreen';
import { clipView } from './clipView';
import { goFromAdclipToQukStart, onBackkeyDown } from './leaving';
import { startMediaStep } from './mediaStep';
import { readTheme } from './model/theme';

const windowSize = () => ({ w: innerWidth, h: innerHeight });

startScreen(() => {
  const main = document.querySelector('main');
  const theme = readTheme(getSessionStorageValue('themeInfo'), getSessionStorageValue('themeNo'));
  if (!main) return;
  if (!theme) {
    goFromAdclipToQukStart();
    return;
  }
  const screen = newScreen(theme, windowSize(), () => {
    render(clipView(screen), main);
    followAnalysis(screen);
  });
  addEventListener('resize', () => {
    screen.window = windowSize();
    screen.draw();
  });
  opened(() => onBackkeyDown(screen));
  registerKeyboardObserver(shiftRenamePopUp);
  updateOrientation(LANDSCAPE);
  startMediaStep(screen);
  screen.draw();
});
