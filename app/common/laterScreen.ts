import { opened } from '../../phone/page/backKey';
import { returnToHome } from './navigation';
import { startScreen } from './startScreen';

/** Starts a screen that says that it is still to come. */
export function startLaterScreen(): void {
  startScreen(() => {
    opened(returnToHome);
    document.querySelector('main a')?.addEventListener('click', (event) => {
      event.preventDefault();
      returnToHome();
    });
  });
}
