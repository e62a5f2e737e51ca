import type { Editor } from '../canvas/editor';
import type { EditCode } from '../history/codes';
import type { Sign } from './signNames';

interface SettingOf<Value> {
  name: string;
  label: (editor: Editor) => string;
  code: EditCode;
  get(editor: Editor): Value;
  set(editor: Editor, value: Value): void;
  /** without it, the row is always there */
  isOffered?(editor: Editor): boolean;
  isDisabled?(editor: Editor): boolean;
}

/** Is set with a slider, in a view of its own or, for what is seen at once, beside the rows. */
export interface SliderRow extends SettingOf<number> {
  control: 'slider';
  min: number;
  max: number;
  /** for what has other limits at times */
  range?: (editor: Editor) => [min: number, max: number];
  /** what follows the number */
  unit?: (editor: Editor) => string;
  isBeside?: true;
}

/** Is chosen from a list in a dialog. */
export interface ListRow extends SettingOf<string> {
  control: 'list';
  values(): string[];
  /** what a value is called; without it, as it is */
  nameOf?(value: string): string;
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

/** Is turned on or off in its row. */
export interface SwitchRow extends SettingOf<boolean> {
  control: 'switch';
  /** Asks or refuses before it is turned on. */
  turnOn?(editor: Editor, go: () => void): void;
}

/** Is one of a few signs in its row. */
export interface ChoiceRow extends SettingOf<string> {
  control: 'choice';
  choices: { value: string; icon: string; sign: Sign }[];
}

/** A row of a panel: something that can be set, with its present value. */
export type Row = SliderRow | ListRow | ColorRow | SwitchRow | ChoiceRow;
