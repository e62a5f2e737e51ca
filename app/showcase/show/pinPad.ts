import { fillPlaceholder, text } from '../../../base/model/texts';
import {
  genericNumericKeyboard,
  numericKeyboardButtonPressed,
  type PinKey,
  showGenericKeyboard,
} from '../../common/widgets/pinPad';

function open(digits: PinKey[] = [], display = 'Window left'): void {
  const page = document.createElement('section');
  page.id = 'pin_verification_page_Id';
  document.body.append(page);
  const ask = fillPlaceholder(text('Send', 'PDX_SID_20_MIX_ENTER_PIN_NUMBER_FOR'), 'A', display);
  const close = () => page.remove();
  showGenericKeyboard(`${ask} ${text('Send', 'PDX_SID_20_PROCESS_REQUIRED_CONNECTING_TARGET_FIRST')}`, {
    doPinVerificationProcess: () => setTimeout(close, 400),
    hidePINVerficationPage: close,
    cancelPinPopUpButtonPressed: () => {},
  });
  for (const digit of digits) numericKeyboardButtonPressed(digit);
  page.querySelector('#pin_verification_close_Id')?.addEventListener('click', () => {
    genericNumericKeyboard.hideGenericNumericKeyboard();
    close();
  });
}

export const states = {
  empty: () => open(),
  'two digits': () => open(['4', '7']),
  'long name': () => open(['4'], 'Schaufensterbildschirm neben der großen Eingangstür'),
};
