import type { Editor } from '../canvas/editor';
import type { EditCode } from '../history/codes';

interface SettingOf<Value> {
  name: string;
  label: () => string;
  code: EditCode;
  get(editor: Editor): Value;
  set(editor: Editor, value: Value): void;
}

/** Is set with a slider, in a view of its own. */
export interface SliderRow extends SettingOf<number> {
  control: 'slider';
  min: number;
  max: number;
}

/** Is chosen from a list in a dialog. */
export interface ListRow extends SettingOf<string> {
  control: 'list';
  values(): string[];
  /** how a value is written in the list */
  style?(value: string): string;
  /** what has to be there before a value can be used */
  load?(value: string): Promise<void>;
}

/** Is chosen with the colour picker, which comes in from the side. */
export interface ColorRow extends SettingOf<string> {
  control: 'color';
  /** where the user's own colours are kept */
  history: string;
}

/** A row of a panel: something that can be set, with its present value. */
export type Row = SliderRow | ListRow | ColorRow;
