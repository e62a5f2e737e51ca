import { colorAndAlpha, getRGBColorInRGBA } from '../../../base/model/colors';
import type { Editor } from '../canvas/editor';
import { TEXT } from '../model/constants';
import { isElementTypeMainFrame } from '../model/ids';
import { elementOf, getTextObjectFromId } from '../model/lookup';
import { type TextInfo, textInfo } from '../model/records';

/** The text that is selected, or that a clock or a feed holds; for what asks before one is selected, a new one. */
export function selectedLine({ design, selection }: Editor): TextInfo {
  const record = selection.kind === 'element' ? getTextObjectFromId(design, selection.id) : undefined;
  return record && 'fontFamily' in record ? record : textInfo(0, 0, 0, 0);
}

/** Whether the selected thing floats on the canvas, not in a frame. */
export const isOnCanvas = ({ selection }: Editor) =>
  selection.kind === 'element' && isElementTypeMainFrame(selection.id);

/** Whether a text is selected, not a clock or a feed. */
export function isText({ design, selection }: Pick<Editor, 'design' | 'selection'>): boolean {
  if (selection.kind !== 'element') return false;
  return !isElementTypeMainFrame(selection.id) || elementOf(design, selection.id)?.elementType === TEXT;
}

type Numbers = 'fontSize' | 'slideSpeed' | 'bgAlpha' | 'shdwOpc' | 'strkOpc' | 'format';
type Words = 'hAlign' | 'vAlign' | 'fontColor';
type Flags = 'isShdwApplied' | 'isStrkApplied';

/** How a value of the selected text is read and set. */
export function fieldOf<Name extends Numbers | Words | Flags>(name: Name) {
  return {
    name: name as string,
    get: (editor: Editor): TextInfo[Name] => selectedLine(editor)[name],
    set(editor: Editor, value: TextInfo[Name]) {
      selectedLine(editor)[name] = value;
    },
  };
}

/** How a colour is read and set that has its opacity beside it. One that was invisible is seen from then on. */
export const colorIn = <Color extends string, Opacity extends string>(
  ownerOf: (editor: Editor) => Record<Color, string> & Record<Opacity, number>,
  name: Color,
  opacity: Opacity,
) => ({
  name: name as string,
  get(editor: Editor) {
    const owner = ownerOf(editor);
    return getRGBColorInRGBA(owner[name], owner[opacity]);
  },
  set(editor: Editor, chosen: string) {
    const owner = ownerOf(editor);
    const { color, alpha = owner[opacity] || 100 } = colorAndAlpha(chosen);
    Object.assign(owner, { [name]: color, [opacity]: alpha });
  },
});

export const colorOf = (
  name: 'bgColor' | 'shdwClr' | 'strkClr',
  opacity: 'bgAlpha' | 'shdwOpc' | 'strkOpc',
) => colorIn(selectedLine, name, opacity);
