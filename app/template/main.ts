import { startScreen } from '../common/startScreen';
import { startEditor } from './shell/startEditor';

startScreen(() => {
  const main = document.querySelector('main');
  if (main) startEditor(main);
});
