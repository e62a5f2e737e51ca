import { getLocaleSessionValue } from '../../common/language';

/** What screen readers say for the two arrows, which have no text on the screen. */
const undoNames: Record<string, [undo: string, redo: string]> = {
  de: ['Rückgängig', 'Wiederholen'],
  en: ['Undo', 'Redo'],
  es: ['Deshacer', 'Rehacer'],
  fr: ['Annuler', 'Rétablir'],
  it: ['Annulla', 'Ripristina'],
  ko: ['실행 취소', '다시 실행'],
  pl: ['Cofnij', 'Ponów'],
  pt: ['Desfazer', 'Refazer'],
  ru: ['Отменить', 'Повторить'],
  sv: ['Ångra', 'Gör om'],
  th: ['เลิกทำ', 'ทำซ้ำ'],
  tr: ['Geri al', 'Yinele'],
  zh: ['撤销', '重做'],
};

const names = () => undoNames[getLocaleSessionValue()] ?? ['Undo', 'Redo'];
export const undoName = () => names()[0];
export const redoName = () => names()[1];
