import { type HelpBox, type HelpText, help, joined, message } from './helpMessages';
import type { HelpStep } from './helpSteps';
import type { TextKey } from './textKeys';
import { text } from './texts';

/** A headline that names a control, and the explanation below it. */
export interface HelpCallout {
  headline: HelpText;
  explanation: HelpText;
  /** The explanation stands `LINEGAP` percent lower. */
  box: HelpBox;
  align: 'left' | 'right';
}

type Message = TextKey<'CoachMark'> | HelpText;

/** Distance from the top of a headline to the top of its explanation, in percent of the height. */
export const LINEGAP = 3;

const read = (part: Message) => (typeof part === 'string' ? help(part) : part);

function callout(
  headline: Message,
  explanation: Message,
  box: HelpBox,
  align: HelpCallout['align'] = 'left',
): HelpCallout {
  return { headline: read(headline), explanation: read(explanation), box, align };
}

/** "Selected Content (Image / Video)"; some languages leave the kinds out of the message. */
const selectedContent = joined(
  () => text('CoachMark', 'PDX_SID_MIX_SELECTED_CONTENT').replace('(<<A>> / <<B>>)', ''),
  ' (',
  message('template', 'COM_TV_SID_IMAGE'),
  ' / ',
  help('COM_SID_VIDEO'),
  ')',
);

const addedContent = joined(
  help('PDX_SID_CONTENT_SELECT_ADDED_AD_CLIP'),
  '\r\n',
  help('PDX_SID_MIX_SUPPORTED_VIDEO_RESOLUTION_COLON'),
  (isIOS) => (isIOS ? ' 1920 * 1080 / 1280 * 720 ' : ' 1280 * 720 '),
);

export const coachMarkData: Record<HelpStep, HelpCallout[]> = {
  QS_STEP1: [
    callout(
      'PDX_TEMPLATE_ORIENTATION',
      'PDX_SID_3SELECT_ORIENTATION_DIGITAL_SIGNAGE',
      [3.7, 6.5, 43.5, 10],
      'right',
    ),
    callout('PDX_SID_SELECTED_CONTENT', 'PDX_SID_DRAG_THUMBNAIL_OUTSIDE_AREA_REMOVE', [18.7, 29.5, 65, 10]),
    callout(
      'PDX_SID_CONTENT_BROWSER',
      help('PDX_SID_TAP_HERE_OPEN_CONTENT_BROWSER', 'PDX_SID_SELECT_CONTENT_ADD_TO_TEMPALTE'),
      [20, 73, 70, 10],
    ),
  ],
  QS_STEP2: [
    callout('COM_SID_AUDIO_KR_KOR', 'PDX_SID_CHOOSE_AUDIO_TRACK_BACKGROUND', [20, 17, 58.3, 20]),
    callout('COM_SID_SHUFFLE_KR_SUFFLE', 'PDX_SID_JUMP_START_SIGNAGE_SELECTING_DESIGNED', [37, 36, 54, 20]),
    callout('IDS_DOCKINGPANE_MENU', 'PDX_SID_TAP_OPEN_CONTENT_BROWER', [37, 72.5, 34, 20], 'right'),
    callout('COM_SID_PREVIEW', 'PDX_SID_VIEW_RESULT_DESIGNED_TEMPLATE', [39, 56.5, 41, 20], 'right'),
  ],
  QS_STEP3: [
    callout(
      'COM_SID_ZOOM_KR_DIFF',
      help('PDX_SID_SPREAD_FINGERS_APART_ZOOM_IN', 'PDX_SID_DOUBLE_TAP_SCREEN_RETURN_ORIGINAL'),
      [5, 20, 90, 20],
    ),
    callout(
      'PDX_SID_CONTENT_BROWSER',
      help('PDX_SID_6BUILD_UPON_TEMPLATE_DRAGGING_DESIGN', 'PDX_SID_TAP_HOLD_DRAG_ITEM'),
      [20, 73, 70, 20],
    ),
  ],
  QS_STEP4: [
    callout(
      'COM_SID_OPTIONS',
      help('PDX_SID_EDIT_TEMPALTE_ELEMENTS_CHANGING', 'PDX_SID_TAP_EACH_BUTTON_EXPAND_COLLAPSE_MENUS'),
      [15, 18, 45, 20],
    ),
  ],
  QS_STEP5: [
    callout('PDX_SID_ADD_A_TIME_BAR', 'PDX_SID_TAP_OPEN_TEMPLATE_PLAYLIST', [45, 78, 40, 40], 'right'),
  ],
  QS_STEP6: [
    callout('COM_IDS_EDIT_COPY', 'PDX_SID_SELECT_ICON_DUCPLICATE_HIGHLIGHTED', [22.6, 81.5, 70, 13]),
    callout('PDX_SID_TIME_BARS', 'PDX_SID_EDIT_SCHEDULE_TIME_BAR', [28.7, 27.5, 68, 13]),
  ],
  QS_STEP7: [
    callout('PDX_SID_CREATE_PLAYLIST', 'PDX_SID_MULTIPLE_TEMPLATE_PLAYLIST_REPEATELDY', [17, 13, 60, 13]),
    callout(
      'PDX_SID_TEMPATE_AND_PLAYLIST',
      'PDX_SID_TAP_HOLD_TEMPALTE_PLAYLIST_SCREEN_EDIT_SCHEDULE',
      [39, 36, 50, 13],
      'right',
    ),
  ],
  QS_STEP8: [
    callout(
      'PDX_SID_SIGNAGE_LIST',
      'PDX_SID_GLOWPANEL_SAME_WIFI_NETWORK_PHONE_SELECT_DISPLAY_TARGETS',
      [28, 23.5, 55, 13],
      'right',
    ),
    callout('COM_SID_SEND', 'PDX_SID_TRANSFER_WORK_CHOSEN_TARGETS_SEND', [18.7, 71, 40, 12]),
  ],
  CD_STEP9: [
    callout('COM_BUTTON_SAVE', 'PDX_SID_SAVE_TEMPLATE_PHONE', [18.5, 1, 50, 13]),
    callout(
      'IDS_TABLE_TYPE_SCHEDULE',
      'PDX_SID_CRATE_EDIT_SCHEDULE_TEMPALTE_OR_PLAYLIST',
      [48.5, 17, 39, 12],
    ),
    callout('COM_SID_NEW_KR_ADD', 'PDX_SID_CREATE_NEW_TEMPLATE', [51, 33, 30, 13], 'right'),
    callout('COM_SID_AUDIO_KR_KOR', 'PDX_SID_CHOOSE_AUDIO_TRACK_BACKGROUND', [19.5, 45.5, 55, 12]),
    callout('IDS_DOCKINGPANE_MENU', 'PDX_SID_TAP_OPEN_CONTENT_BROWER', [25.5, 80.5, 40, 12], 'right'),
    callout('COM_SID_PREVIEW', 'PDX_SID_VIEW_RESULT_DESIGNED_TEMPLATE', [42, 66.5, 40, 12], 'right'),
  ],
  CD_STEP10: [
    callout(
      'COM_SID_ZOOM_KR_DIFF',
      help('PDX_SID_SPREAD_FINGERS_APART_ZOOM_IN', 'PDX_SID_DOUBLE_TAP_SCREEN_RETURN_ORIGINAL'),
      [5, 25, 90, 20],
    ),
    callout('COM_TEXT_TEMPLATE_P', 'PDX_SID_SELECT_TEMPALTE_START_USE_PROVIDED_DESIGNS', [19, 73, 50, 12]),
  ],
  CD_STEP11: [
    callout(
      'COM_SID_OPTIONS',
      help('PDX_SID_EDIT_TEMPALTE_ELEMENTS_CHANGING', 'PDX_SID_TAP_EACH_BUTTON_EXPAND_COLLAPSE_MENUS'),
      [14, 18.5, 45, 20],
    ),
  ],
  CD_STEP12: [
    // Long translations end before the close mark.
    callout('COM_SID_SEND', 'PDX_SID_SEND_YOUR_EDITED_SCHEDULE', [48.5, 3.5, 38, 13]),
    callout(
      'COM_TV_SID_SCHEDULE_LIST_KR_SCHEDULE',
      'PDX_SID_EDIT_PREVIOUSLY_CREATED_SCHEDULE_NEW',
      [19, 63.5, 60, 40],
    ),
    callout('PDX_SID_ADD_A_TIME_BAR', 'PDX_SID_TAP_OPEN_TEMPLATE_PLAYLIST', [40, 78, 45, 40], 'right'),
  ],
  CD_STEP13: [
    callout(
      'PDX_SID_SIGNAGE_LIST',
      'PDX_SID_GLOWPANEL_SAME_WIFI_NETWORK_PHONE_SELECT_DISPLAY_TARGETS',
      [15, 15.5, 45, 13],
      'right',
    ),
    callout('COM_SID_SEND', 'PDX_SID_TRANSFER_WORK_CHOSEN_TARGETS_SEND', [38, 71, 40, 12]),
  ],
  QS_STEP14: [
    callout('COM_SID_SHUFFLE_KR_SUFFLE', 'PDX_SID_JUMP_START_SIGNAGE_SELECTING_DESIGNED', [23, 36, 54, 20]),
    callout('IDS_DOCKINGPANE_MENU', 'PDX_SID_TAP_OPEN_CONTENT_BROWER', [37, 72.5, 34, 20], 'right'),
    callout('COM_SID_PREVIEW', 'PDX_SID_VIEW_RESULT_DESIGNED_TEMPLATE', [39, 56.5, 41, 20], 'right'),
  ],
  QS_STEP15: [
    callout(
      'COM_SID_OPTIONS',
      help('PDX_SID_EDIT_TEMPALTE_ELEMENTS_CHANGING', 'PDX_SID_TAP_EACH_BUTTON_EXPAND_COLLAPSE_MENUS'),
      [15, 18, 45, 20],
    ),
  ],
  CD_STEP16: [
    callout('COM_BUTTON_SAVE', 'PDX_SID_SAVE_TEMPLATE_PHONE', [19, 1, 50, 13]),
    callout(
      'IDS_TABLE_TYPE_SCHEDULE',
      'PDX_SID_CRATE_EDIT_SCHEDULE_TEMPALTE_OR_PLAYLIST',
      [48.5, 17.5, 39, 12],
    ),
    callout('COM_SID_NEW_KR_ADD', 'PDX_SID_CREATE_NEW_TEMPLATE', [50.5, 33, 30, 13], 'right'),
    callout('IDS_DOCKINGPANE_MENU', 'PDX_SID_TAP_OPEN_CONTENT_BROWER', [25, 80.5, 40, 12], 'right'),
    callout('COM_SID_PREVIEW', 'PDX_SID_VIEW_RESULT_DESIGNED_TEMPLATE', [42, 66.5, 40, 12], 'right'),
  ],
  CD_STEP17: [
    callout(
      'COM_SID_OPTIONS',
      help('PDX_SID_EDIT_TEMPALTE_ELEMENTS_CHANGING', 'PDX_SID_TAP_EACH_BUTTON_EXPAND_COLLAPSE_MENUS'),
      [14, 18.5, 45, 20],
    ),
  ],
  AD_STEP2: [
    callout(
      'PDX_SID_AD_CLIP_DURATION',
      'PDX_SID_APPROXIMATE_DURATION_DISPLAYED_BASED_ON',
      [17, 29.5, 72, 11],
      'right',
    ),
    callout(selectedContent, 'PDX_SID_INFORMATION_CONTENT_IMAGE_VIDEO', [22, 49, 70, 30]),
    callout('PDX_SID_CONTENT_BROWSER', addedContent, [20, 80.5, 60, 30]),
  ],
  AD_STEP3_1: [
    callout('PDX_SID_TEXT_FIELD', 'PDX_SID_ENTER_MESSAGE_REQUIRED_ADD_MORE', [41, 23, 35, 18]),
    callout('PDX_SID_TIMELINE', 'PDX_SID_TAP_HERE_OPEN_LIST_ALL_SCREEN', [20, 69.5, 45, 20]),
    callout('IDS_DOCKINGPANE_MENU', 'PDX_SID_TAP_OPEN_CONTENT_BROWER', [27.5, 83, 45, 20], 'right'),
  ],
  AD_STEP3_2: [
    callout('PDX_SID_TEXT_FIELD', 'PDX_SID_ENTER_MESSAGE_REQUIRED_ADD_MORE', [41, 23, 35, 18]),
    callout('PDX_SID_TIMELINE', 'PDX_SID_SWAP_IMAGE_POSITION_DESIGN_PAGE', [18.5, 59, 45, 20]),
  ],
  AD_STEP3_3: [
    callout(
      'PDX_SID_CONTENT_BROWSER',
      'PDX_SID_DRAG_CONTENT_ITEM_CANVAS_ADD_IMAGE_TEXT',
      [19.5, 69.5, 60, 15],
    ),
  ],
  AD_STEP4_1: [
    callout('COM_TV_SID_OPEN_HOME', 'PDX_SID_TAP_HERE_EXIT_WITHOUT_SVING', [15.5, 13.5, 55, 18]),
    callout('COM_TEXT_CREATE_P_KR_PDW20', 'PDX_SID_TAP_HERE_START_ENCODING_AD_CLIP', [39.5, 71, 45, 20]),
  ],
  AD_STEP4_2: [
    callout('COM_TV_SID_OPEN_HOME', 'PDX_SID_TAP_HERE_EXIT_WITHOUT_SVING', [15.5, 13, 55, 18]),
    callout('COM_SID_PREVIEW', 'PDX_SID_TAP_HERE_VIEW_AD_CLIP_BACK_STEP', [27, 29, 45, 20]),
    callout('COM_BUTTON_SAVE', 'PDX_SID_TAP_SAVE_AD_CLIP_VIDEO_FILE_FIND_MY_CONTENT', [39, 71, 45, 20]),
  ],
};
