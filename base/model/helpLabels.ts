import { type HelpBox, type HelpText, help, joined, message } from './helpMessages';
import type { HelpStep } from './helpSteps';
import type { TextKey } from './textKeys';
import { fillPlaceholder, text } from './texts';

/** A text of the explained screen, written over its picture. */
export interface HelpLabel {
  content: HelpText;
  box: HelpBox;
  color: string;
  /** in pixels */
  fontSize: number;
  align: 'left' | 'center';
}

function label(
  content: string | HelpText,
  box: HelpBox,
  color: string,
  fontSize: number,
  align: HelpLabel['align'] = 'center',
): HelpLabel {
  return { content: joined(content), box, color, fontSize, align };
}

const wide: HelpBox = [10, 2, 80, 10];
const narrow: HelpBox = [25, 2, 50, 10];
const quickStart = (box = wide) =>
  label(message('QuickStart', 'COM_BDP_SID_QUICK_START_TEXT_KR_START'), box, '#000000', 19);
const customDesign = label(message('QuickStart', 'PDX_SID_CUSTOM_DESIGN'), wide, '#000000', 19);
const adClip = label(message('Adclip', 'PDX_SID_CREATE_AD_CLIP'), wide, '#000000', 19);

/** The names of the content browser's tabs, from the first on. */
function tabs(names: HelpText[], lefts = [1, 21, 40, 59]): HelpLabel[] {
  return names.map((name, index) => label(name, [lefts[index] ?? 0, 97, 20, 2], '#a3a3a3', 7));
}

const templates = message('template', 'COM_LFD_SID_TEMPLATES_KR_TEMPLATE');
const myContent = message('template', 'COM_MY_CONTENT');
const camera = message('template', 'COM_TV_SID_CAMERA');
const texts = message('template', 'COM_IDS_ELEM_TEXT');
const stickers = message('template', 'COM_STICKERS');

const option = (content: HelpText, top: number, width: number) =>
  label(content, [5, top, width, 5], '#3a3a3d', 15, 'left');
const textOptions = [
  option(message('Settings', 'IDS_FONT_TEXT'), 57, 20),
  option(message('template', 'COM_PROPERDLG_FONTSIZE'), 66, 40),
  option(message('template', 'COM_PROPERDLG_FONTCLR'), 76, 40),
  option(message('template', 'PDX_SID_BACKGROUND_COLOR'), 86, 80),
  label('NotoSans...', [60, 57, 30, 5], '#3a3a3d', 15),
];

const schedule = message('Schedule', 'IDS_TABLE_TYPE_SCHEDULE');

/** The drop-down with the schedules' names, closed. */
const chosenSchedule = (left: number, width: number) =>
  label(joined('v ', schedule, ' 01'), [left, 18, width, 12], '#1a1a1c', 20);

const day = (key: TextKey<'Schedule'>, left: number, color = '#1c1c1c') =>
  label(message('Schedule', key), [left, 23.5, 5, 12], color, 14);
const weekDays = [
  day('COM_IDS_SUN', 19, '#3c0000'),
  day('COM_IDS_MON', 29.5),
  day('COM_IDS_TUE', 42),
  day('COM_IDS_WED', 53.5),
  day('COM_IDS_THU', 65.5),
  day('COM_IDS_FRI', 78),
  day('COM_IDS_SAT', 89),
];

const storage = (kind: 'PDX_SID_INTERNAL' | 'PDX_SID_EXTERNAL') => () => {
  const named = fillPlaceholder(text('Send', 'PDX_SID_MIX_STORAGE_A_B_C'), 'A', text('Send', kind));
  return fillPlaceholder(fillPlaceholder(named, 'B', '1.0GB'), 'C', '1.9GB');
};

/** The displays to send to; `up` percent higher than in Quick Start, whose screen has one more bar above them. */
function displays(up = 0): HelpLabel[] {
  const name = (number: string, top: number, color: string) =>
    label(`[Signage] Display ${number}`, [3, top - up, 45, 5], color, 15, 'left');
  const state = (content: HelpText, top: number, width: number, color: string) =>
    label(content, [3, top - up, width, 5], color, 13, 'left');
  return [
    label(
      message('Send', 'PDX_SID_SELECT_SIGNAGE_SEND_SCHEDULE'),
      [3, 23 - up, 80, 10],
      '#000000',
      18,
      'left',
    ),
    name('01', 36, '#131314'),
    state(storage('PDX_SID_INTERNAL'), 39.5, 70, '#303030'),
    name('02', 46, '#131314'),
    state(storage('PDX_SID_EXTERNAL'), 49.5, 70, '#303030'),
    name('03', 56, '#3b3b3b'),
    state(message('Settings', 'PDW_SID_NOT_SUPOORT'), 59.5, 45, '#3b3b3b'),
    label(joined('+ ', message('Send', 'PDX_SID_ADD_SIGNAGE_TV')), [10, 66.5 - up, 80, 5], '#131314', 18),
    label(message('Send', 'COM_COMMONCTRL_SEND'), [10, 90, 80, 5], '#ffffff', 20),
  ];
}

const listedSchedule = (content: HelpText, top: number, color: string) =>
  label(content, [10, top, 80, 12], color, 20);

const shuffle = [
  label(message('template', 'COM_SID_SHUFFLE_KR_SUFFLE'), [10, 91, 80, 9], '#ffffff', 18),
  quickStart(narrow),
];
const enterText = label(message('template', 'PDX_SID_ENTER_TEXT'), [10, 50, 80, 5], '#FFFFFF', 15);
const seconds = message('template', 'COM_SID_SEC');
const counter = (content: string | HelpText, left: number, width: number) =>
  label(content, [left, 73.5, width, 5], '#131314', 10);
/** the wide button at the bottom */
const mainButton = (content: HelpText) => label(content, [10, 90, 80, 5], '#FFFFFF', 19);

export const coachMarkBGData: Record<HelpStep, HelpLabel[]> = {
  QS_STEP1: [
    quickStart(),
    ...tabs([myContent, camera]),
    label(message('template', 'PDX_SID_CHOOSE_ORIENTAITON_TEMPLATE'), [10, 52, 80, 10], '#d4d4d4', 12),
  ],
  QS_STEP2: shuffle,
  QS_STEP3: [quickStart(), ...tabs([myContent, camera, texts, stickers])],
  QS_STEP4: [quickStart(narrow), ...textOptions],
  QS_STEP5: [quickStart(), chosenSchedule(10, 80), ...weekDays],
  QS_STEP6: [quickStart(), chosenSchedule(10, 80), ...weekDays],
  QS_STEP7: [
    quickStart(),
    chosenSchedule(25, 50),
    label(help('PDX_SID_TEMPATE_AND_PLAYLIST'), [2, 57, 70, 5], '#131314', 15, 'left'),
    label(joined('+ ', message('Schedule', 'COM_SID_PLAYLIST')), [2, 65.3, 80, 50], '#e2e2e2', 18),
    label(joined(message('template', 'COM_TEXT_TEMPLATE_P'), ' 01'), [4, 88.5, 30, 5], '#010101', 15),
    ...weekDays,
  ],
  QS_STEP8: [quickStart(), ...displays()],
  CD_STEP9: [customDesign],
  CD_STEP10: [customDesign, ...tabs([templates, myContent, camera, texts])],
  CD_STEP11: [customDesign, ...textOptions],
  CD_STEP12: [
    customDesign,
    listedSchedule(joined('^ ', schedule, ' 01'), 16, '#000000'),
    listedSchedule(joined(schedule, ' 01'), 28, '#000000'),
    listedSchedule(joined(schedule, ' 02'), 35, '#b8b8b8'),
    listedSchedule(joined(schedule, ' 03'), 42, '#b8b8b8'),
    label(joined('+ ', message('Schedule', 'COM_TV_CREATE_NEW')), [25, 51, 53, 12], '#3a3a3d', 20),
  ],
  CD_STEP13: [customDesign, ...displays(8)],
  QS_STEP14: shuffle,
  QS_STEP15: [quickStart(narrow), ...textOptions],
  CD_STEP16: [customDesign],
  CD_STEP17: [customDesign, ...textOptions],
  AD_STEP2: [
    adClip,
    counter(joined('0', seconds), 83, 7),
    counter('5', 14, 5),
    counter(joined('0', seconds), 45, 15),
    ...tabs([myContent, camera, help('COM_SID_VIDEO')]),
  ],
  AD_STEP3_1: [adClip, enterText],
  AD_STEP3_2: [
    adClip,
    enterText,
    label(
      joined(message('template', 'COM_SID_PLAY_TIME'), '  30 ', seconds),
      [4, 76, 60, 5],
      '#000000',
      17,
      'left',
    ),
  ],
  AD_STEP3_3: [adClip, ...tabs([myContent, camera, texts, stickers], [1, 21, 40, 60])],
  AD_STEP4_1: [adClip, mainButton(help('COM_TEXT_CREATE_P_KR_PDW20'))],
  AD_STEP4_2: [adClip, mainButton(message('Schedule', 'COM_BUTTON_SAVE'))],
};
