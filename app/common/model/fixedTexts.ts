import type { TextKey, TextSection } from './textKeys';

type FixedTexts = { [Section in TextSection]?: TextKey<Section>[] };

/** Texts that every screen shows, whatever its section, where an element carries their key as a class. */
export const textsOfEveryScreen: FixedTexts = {
  index: [
    'PDX_SID_WHAT_STORE_NAME',
    'PDX_SID_ADD_STORE',
    'VC_IDC_START_TEXT',
    'COM_VC_IDC_END_TEXT',
    'COM_TV_SID_SET_TIME',
    'PDX_SID_BUSINESS_HOURS',
    'PDX_SID_SELELCT_MODEL_TYPE',
    'PDX_SID_ENTER_STORE_NAME',
    'PDX_SID_YOU_CAN_ENTER_UP_TO_40_CHARACTERS',
    'PDX_SID_STORE_NAME_ALREADY_USE',
    'PDX_SID_WHEN_YOU_OPEN',
    'PDX_SID_SELECT_BUISNESS_DAYS',
    'COM_IDS_SUN',
    'COM_IDS_MON',
    'COM_IDS_TUE',
    'COM_IDS_WED',
    'COM_IDS_THU',
    'COM_IDS_FRI',
    'COM_IDS_SAT',
    'PDX_SID_ENTER_BUSINESS_HOURS_SELECTED_DAY',
    'COM_IDS_STR_24_HOURS',
    'COM_SID_DONE',
    'ID_CONTEXT_TABLE_EDIT',
    'PDX_SID_CURRENT_MODEL',
    'PDX_SID_MENUS_CHANGED_FOR_TYPE',
    'PDW_SID_SELELCT_ISGNAGE_MODEL',
    'PDW_SID_HOW_CEHCK_SIGNAGE_MODEL',
    'PDX_SID_STANDARD_MODEL',
    'PDX_SID_PREMIUM_MODEL',
  ],
  QuickStart: ['PDX_SID_AD_CLIP'],
  Schedule: ['COM_SID_CANCEL', 'COM_SID_OK'],
  Settings: ['COM_TV_MODEL', 'PDX_SID_ABOUT_FONT_LICENSE', 'COM_SOFTWARE_UPDATE', 'PDX_SID_ABOUT_SOFTWARE'],
  template: [
    'COM_PROPERDLG_FONTSIZE',
    'COM_PROPERDLG_FONTCLR',
    'COM_IDS_FONT_TEXT',
    'PDX_SID_BACKGROUND_COLOR',
    'COM_SID_GMT',
    'COM_DID_ADMIN_DEVICE_FBASIC_DST',
    'PDX_SID_REFRESH_INTERVAL_KR_REFRESH',
    'PDX_SID_SLIDE_EIRECTION',
    'PDX_SID_SLIDE_TEXT',
    'PDX_SID_FLIP',
    'PDX_SID_SLIDE',
    'PDX_SID_TEXT_BACKGROUND_COLOR',
    'FormatId',
    'COM_SID_UNITED_STATES',
    'PDX_SID_CITY_IMAGE',
    'IDS_WEATHER_IMAGE',
  ],
};

/** The home screen's tutorials with the number that each is listed under; two lists meet at "4.". */
export const tutorialNumbers: [number: number, key: TextKey<'QuickStart'>][] = [
  [1, 'COM_TEXT_SELECT_CONTENT_P'],
  [2, 'PDX_SID_SELECT_TEMPLATES'],
  [3, 'PDX_SID_EDIT_SCHEDULES'],
  [4, 'PDX_SID_COMPLETE_YOUR_WORK'],
  [4, 'PDX_SID_EDIT_PLAYLISTS'],
  [5, 'PDX_SID_DESIGN_ELEMENTS'],
];
