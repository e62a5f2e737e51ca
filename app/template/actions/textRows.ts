import alignCenterIcon from 'lucide-static/icons/align-horizontal-justify-center.svg?raw';
import alignRightIcon from 'lucide-static/icons/align-horizontal-justify-end.svg?raw';
import alignLeftIcon from 'lucide-static/icons/align-horizontal-justify-start.svg?raw';
import alignMiddleIcon from 'lucide-static/icons/align-vertical-justify-center.svg?raw';
import alignBottomIcon from 'lucide-static/icons/align-vertical-justify-end.svg?raw';
import alignTopIcon from 'lucide-static/icons/align-vertical-justify-start.svg?raw';
import { formatFontName, styleOfFamily } from '../../../base/model/fonts';
import { text } from '../../../base/model/texts';
import { isFontLoadedInMemory, pageFonts } from '../../common/fonts';
import { busyWhile } from '../../common/widgets/busyWhile';
import { fontName } from '../../workbench/fontMenu';
import type { Editor } from '../canvas/editor';
import { UndoRedo } from '../history/codes';
import { limitsOf } from '../model/rules/limits';
import { isAlignmentSetAccToSlideDir } from '../model/verbs/sliding';
import { fitSelected } from './fittingTexts';
import { colorOf, fieldOf, isText, selectedLine } from './lines';
import type { ChoiceRow, Row } from './rows';

const code = UndoRedo.TEXT_EDIT;
const percent = () => '%';

/** The letters and the ground of a text or a clock, which has the display's own font. */
export const textRows: Row[] = [
  {
    name: 'fontFamily',
    label: () => text('template', 'COM_IDS_FONT_TEXT'),
    code,
    control: 'list',
    isOffered: isText,
    // Sliding texts have the display's own font there.
    isDisabled: (editor) => selectedLine(editor).bTextSlide && !limitsOf(editor.design).isHighEnd,
    values: () => pageFonts().map(({ family }) => family),
    nameOf: formatFontName,
    style: (family) => `font-family: ${JSON.stringify(family)}`,
    views: () => new Map(pageFonts().map((font) => [font.family, fontName(font, 'b')])),
    load: (family) => busyWhile(isFontLoadedInMemory(family)),
    get: (editor) => selectedLine(editor).fontFamily,
    set(editor, fontFamily) {
      Object.assign(selectedLine(editor), { fontFamily, ...styleOfFamily(fontFamily) });
      fitSelected(editor);
    },
  },
  {
    ...fieldOf('fontSize'),
    label: () => text('template', 'COM_PROPERDLG_FONTSIZE'),
    code,
    control: 'slider',
    min: 20,
    max: 200,
    set(editor, fontSize) {
      selectedLine(editor).fontSize = fontSize;
      fitSelected(editor);
    },
  },
  {
    ...fieldOf('fontColor'),
    label: () => text('template', 'COM_PROPERDLG_FONTCLR'),
    code,
    control: 'color',
    history: 'textColorHistory',
  },
  {
    ...colorOf('bgColor', 'bgAlpha'),
    label: () => text('template', 'PDX_SID_BACKGROUND_COLOR'),
    code,
    control: 'color',
    history: 'textBoxColorHistory',
  },
  {
    ...fieldOf('bgAlpha'),
    label: () => text('template', 'COM_SID_BACKGROUND_OPACITY'),
    code,
    control: 'slider',
    isBeside: true,
    min: 0,
    max: 100,
    unit: percent,
    isOffered: isText,
    isDisabled: (editor) => selectedLine(editor).bgAlpha === 0,
  },
];

export const horizontalChoices: ChoiceRow['choices'] = [
  { value: 'left', icon: alignLeftIcon, sign: 'left' },
  { value: 'center', icon: alignCenterIcon, sign: 'middle' },
  { value: 'right', icon: alignRightIcon, sign: 'right' },
];

/** Where a text stands in its box. */
export const alignmentRows: Row[] = [
  {
    ...fieldOf('hAlign'),
    label: () => text('template', 'PDX_SID_ARR_HORIZONTAL'),
    code,
    control: 'choice',
    isDisabled: (editor) => isAlignmentSetAccToSlideDir(selectedLine(editor), 'hAlign'),
    choices: horizontalChoices,
  },
  {
    ...fieldOf('vAlign'),
    label: () => text('template', 'PDX_SID_ARR_VERTICAL'),
    code,
    control: 'choice',
    isDisabled: (editor) => isAlignmentSetAccToSlideDir(selectedLine(editor), 'vAlign'),
    choices: [
      { value: 'top', icon: alignTopIcon, sign: 'top' },
      { value: 'middle', icon: alignMiddleIcon, sign: 'middle' },
      { value: 'bottom', icon: alignBottomIcon, sign: 'bottom' },
    ],
  },
];

/** What lies around or below the letters: whether it is there, its colour, and how much it covers. */
function rowsAroundLetters(
  [isApplied, color, opacity]:
    | ['isShdwApplied', 'shdwClr', 'shdwOpc']
    | ['isStrkApplied', 'strkClr', 'strkOpc'],
  [name, colorName, opacityName]: [() => string, () => string, () => string],
): Row[] {
  const isDisabled = (editor: Editor) => !selectedLine(editor)[isApplied];
  return [
    { ...fieldOf(isApplied), label: name, code, control: 'switch' },
    {
      ...colorOf(color, opacity),
      label: colorName,
      code,
      control: 'color',
      history: 'textColorHistory',
      isDisabled,
    },
    {
      ...fieldOf(opacity),
      label: opacityName,
      code,
      control: 'slider',
      isBeside: true,
      min: 0,
      max: 100,
      unit: percent,
      isDisabled,
    },
  ];
}

export const shadowRows = rowsAroundLetters(
  ['isShdwApplied', 'shdwClr', 'shdwOpc'],
  [
    () => text('template', 'COM_PDX_SID_TEXT_SHADOW'),
    () => text('template', 'PDX_SID_20_SHADOW_COLOR'),
    () => text('template', 'PDX_SID_20_SHADOW_OPACITY'),
  ],
);

export const outlineRows = rowsAroundLetters(
  ['isStrkApplied', 'strkClr', 'strkOpc'],
  [
    () => text('template', 'COM_PDX_SID_TEXT_OUTLINE'),
    () => text('template', 'PDX_SID_20_OUTLINE_COLOR'),
    () => text('template', 'PDX_SID_20_OUTLINE_OPACITY'),
  ],
);
