import { effects, type NodeRow, place, timing } from './rows';

export const header: NodeRow[] = [
  ['Name', 'String', 'CDATA'],
  ['DisplayWidth', 'Number'],
  ['DisplayHeight', 'Number'],
  ['DisplayPolicy', 'List'],
  ['BGMusicFilePath', 'File', 'CDATA'],
  ['SelectedAudioVideo', 'File', 'CDATA', 'saved'],
  ['AudioMute', 'File', 'CDATA', 'saved'],
];

export const page: NodeRow[] = [
  ['Name', 'String', 'CDATA'],
  ['BGColor', 'Color', 'CDATA'],
  ['FrameLayout', 'String', 'CDATA', 'saved'],
  ['MotionPathPoints', 'String', 'CDATA', 'unread'],
  ['BGImageFilePath', 'File', 'CDATA', 'path'],
  ['KP07_BGImageFilePath', 'File', 'CDATA', 'Mk1', 'path'],
  ['IsMutable', 'File', 'CDATA'],
  ['BGImageOriginalPath', 'File', 'CDATA', 'saved', 'path'],
  ['BGRatio', 'List'],
  ['OrginalWidth', 'Number'],
  ['OriginalHeight', 'Number', 'unread'],
  ['IsVisible', 'Boolean'],
  ['DurationPolicy', 'List'],
  ['Duration', 'Time'],
  ['InterpolationType', 'List', 'unread'],
  ['EventEnable', 'Boolean'],
  ['EffectInName', 'List'],
  ['EffectInDuration', 'Time'],
  ['EffectInDirection', 'List'],
  ['EffectInRepeatPolicy', 'List'],
  ['EffectInRepeatPeriod', 'Time'],
  ['EffectInRepeatCount', 'Number'],
];

export const group: NodeRow[] = [
  ['Name', 'String', 'CDATA'],
  ['MotionPathPoints', 'String', 'CDATA'],
  ['Layer', 'Number', 'CDATA'],
  ...place,
  ['Rotation', 'Number'],
  ['IsVisible', 'Boolean'],
  ['GlobalDisplayPriority', 'List'],
  ...timing,
  ...effects,
];
