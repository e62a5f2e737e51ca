import { showMessage } from '../common/widgets/dialog';

/** Shows a message once the list has changed. */
export function tellSoon(message: string): void {
  setTimeout(showMessage, 500, message);
}
