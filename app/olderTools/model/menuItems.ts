/** What an element's cover says of its type. */
export const IMAGE = '18';
const INPUTSOURCE = '19';
export const GROUP = '20';
const TEXT = '21';
const STICKER = '22';
const VIDEO = '24';
const HANDWRITING = '27';
const PPT = '36';

export type ItemKind =
  | 'type'
  | 'size'
  | 'color'
  | 'bg'
  | 'horizontal'
  | 'vertical'
  | 'arrange'
  | 'crop'
  | 'source'
  | 'copy'
  | 'edit'
  | 'delete'
  | 'close';

const menus: Record<string, ItemKind[]> = {
  [TEXT]: ['type', 'size', 'color', 'bg', 'horizontal', 'vertical', 'arrange', 'delete', 'close'],
  [IMAGE]: ['crop', 'delete', 'close'],
  [VIDEO]: ['delete', 'close'],
  [PPT]: ['delete', 'close'],
  [INPUTSOURCE]: ['source', 'delete', 'close'],
  [STICKER]: ['copy', 'arrange', 'delete', 'close'],
  [HANDWRITING]: ['edit', 'arrange', 'delete', 'close'],
};

/** The items of an element's menu; nothing for a type that has none. */
export function menuItems(type: string, isOnBlankLayout: boolean): ItemKind[] | undefined {
  if (type === IMAGE && isOnBlankLayout) return ['crop', 'arrange', 'delete', 'close'];
  return menus[type];
}

export type ReportedName =
  | 'delete'
  | 'done'
  | 'edit'
  | 'copy'
  | 'crop'
  | 'undo'
  | 'font-size'
  | 'font-size-update'
  | 'font-family'
  | 'text-align'
  | 'vertical-align'
  | 'arrange'
  | 'inputsource'
  | 'color'
  | 'background-color';

export interface Choice {
  label: string;
  value: string | number;
}

export interface ChoiceList {
  /** under which a choice is reported */
  name: ReportedName;
  choices: Choice[];
}

const choices = (values: Record<string, string | number>): Choice[] =>
  Object.entries(values).map(([label, value]) => ({ label, value }));

/** The lists behind items. That of the fonts is the page's. */
export const choiceLists: Partial<Record<ItemKind, ChoiceList>> = {
  horizontal: { name: 'text-align', choices: choices({ Left: 'left', Center: 'center', Right: 'right' }) },
  vertical: { name: 'vertical-align', choices: choices({ Top: 'top', Middle: 'middle', Bottom: 'bottom' }) },
  arrange: {
    name: 'arrange',
    choices: choices({
      Front: 'bring-front',
      Back: 'send-back',
      Forward: 'bring-forward',
      Backward: 'send-backward',
    }),
  },
  source: {
    name: 'inputsource',
    choices: choices({
      TV: 18,
      AV: 2,
      // Long names may break where they are cut.
      'DISPLAY\u00adPORT': 14,
      DVI: 4,
      RGB: 3,
      HDMI1: 7,
      HDMI2: 11,
      HDMI3: 17,
      'COMPO\u00adNENT': 1,
    }),
  },
};

export const MIN_FONT_SIZE = 20;
export const MAX_FONT_SIZE = 200;
