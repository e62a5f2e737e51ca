import { cleanTyped, type NameSet } from '../../base/model/names';

/**
 * Keeps the characters that a name may not hold out of a box while the user types; the caret stays where it is.
 * What an input method is still composing is cleaned when it is done: phone keyboards compose every word. Tells after
 * each change whether a name is left.
 */
export function keepNameClean(
  box: HTMLInputElement | HTMLTextAreaElement,
  set: NameSet,
  changed: (hasName: boolean) => void,
): void {
  const clean = (event: Event) => {
    const typed = cleanTyped(box.value, box.selectionStart ?? box.value.length, set);
    if (typed.text !== box.value && !(event as InputEvent).isComposing) {
      box.value = typed.text;
      box.setSelectionRange(typed.caret, typed.caret);
    }
    changed(typed.text.trim() !== '');
  };
  box.addEventListener('input', clean);
  box.addEventListener('compositionend', clean);
}
