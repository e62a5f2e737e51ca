import { text } from '../../base/model/texts';
import { keepNameClean } from '../common/nameBox';
import { openEntry } from './entry';

/** Lets the user type a text, or go on with what is half typed. Tells its words once they are others. */
export function openTextEntry(present: string, done: (words: string) => void, typed = present): void {
  const box = openEntry({
    ids: ['enterText', 'editTxtDoneBtnId', 'txtEditAreaId'],
    title: text('template', 'PDX_SID_ENTER_TEXT'),
    typed,
    done(typed) {
      // Blanks around a text would only move it; empty lines above it may be meant.
      const words = typed.replace(/^[^\S\n]+/, '').trimEnd();
      if (words !== present) done(words);
    },
  });
  if (box) keepNameClean(box, 'designText', () => undefined);
}
