import { colorIn, fieldIn } from '../../workbench/fields';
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

/** How a value of the selected text is read and set. */
export const fieldOf = <Name extends keyof TextInfo>(name: Name) => fieldIn(selectedLine, name);

/** The same for a colour that has its opacity beside it. */
export const colorOf = (
  name: 'bgColor' | 'shdwClr' | 'strkClr',
  opacity: 'bgAlpha' | 'shdwOpc' | 'strkOpc',
) => colorIn(selectedLine, name, opacity);
