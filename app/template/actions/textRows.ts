import { isFontLoadedInMemory, pageFonts } from '../../common/fonts';
import { formatFontName } from '../../common/model/fonts';
import { text } from '../../common/model/texts';
import type { Editor } from '../canvas/editor';
import { UndoRedo } from '../history/codes';
import { getTextObjectFromId } from '../model/lookup';
import { setBoldItalicInTxtElm } from '../model/newTexts';
import { type TextInfo, textInfo } from '../model/records';
import type { Row } from './rows';

/** The selected text; for what asks before one is selected, a new one. */
function selectedLine({ design, selection }: Editor): TextInfo {
  const record = selection.kind === 'element' ? getTextObjectFromId(design, selection.id) : undefined;
  return record && 'fontFamily' in record ? record : textInfo(0, 0, 0, 0);
}

/** What can be set for a text. */
export const textRows: Row[] = [
  {
    name: 'fontFamily',
    label: () => text('template', 'COM_IDS_FONT_TEXT'),
    code: UndoRedo.TEXT_EDIT,
    control: 'list',
    values: () => pageFonts().map(({ family }) => family),
    style: (family) => `font-family: ${JSON.stringify(family)}`,
    load: isFontLoadedInMemory,
    get: (editor) => formatFontName(selectedLine(editor).fontFamily),
    set(editor, fontFamily) {
      const line = selectedLine(editor);
      line.fontFamily = fontFamily;
      setBoldItalicInTxtElm(line);
    },
  },
  {
    name: 'fontSize',
    label: () => text('template', 'COM_PROPERDLG_FONTSIZE'),
    code: UndoRedo.TEXT_EDIT,
    control: 'slider',
    min: 20,
    max: 200,
    get: (editor) => selectedLine(editor).fontSize,
    set(editor, fontSize) {
      selectedLine(editor).fontSize = fontSize;
    },
  },
  {
    name: 'fontColor',
    label: () => text('template', 'COM_PROPERDLG_FONTCLR'),
    code: UndoRedo.TEXT_EDIT,
    control: 'color',
    history: 'textColorHistory',
    get: (editor) => selectedLine(editor).fontColor,
    set(editor, fontColor) {
      selectedLine(editor).fontColor = fontColor;
    },
  },
];
