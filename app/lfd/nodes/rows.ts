type NodeType =
  | 'List'
  | 'Boolean'
  | 'Number'
  | 'RealNumber'
  | 'Time'
  | 'String'
  | 'MultilineString'
  | 'MultiString'
  | 'File'
  | 'Color';

type Mark =
  /** The value stands in a CDATA section. */
  | 'CDATA'
  /** left out of copies for displays */
  | 'saved'
  /** written only while model type 1 is active, or only while a high-end one is */
  | 'Mk1'
  | 'high-end'
  /** a path on the phone, which moves with the app's folder on iOS */
  | 'path'
  /** The reader leaves the record's field as it is. */
  | 'unread';

/** A property node: its name, which is also that of the record's field, its node type, and what is special about it. */
export type NodeRow = readonly [name: string, type: NodeType, ...marks: Mark[]];

// Runs of nodes that many elements have in common.

export const place: NodeRow[] = [
  ['PinnedPointNameList', 'MultilineString', 'CDATA'],
  ['GlobalElement', 'Boolean'],
  ['PositionX', 'RealNumber'],
  ['PositionY', 'RealNumber'],
  ['Width', 'RealNumber'],
  ['Height', 'RealNumber'],
];

export const timing: NodeRow[] = [
  ['GlobalPlayPolicy', 'List'],
  ['DurationPolicy', 'List'],
  ['Start', 'Time'],
  ['Duration', 'Time'],
  ['RepeatPeriod', 'Time'],
  ['RepeatEnd', 'Time'],
  ['InterpolationType', 'List'],
  ['EventEnable', 'Boolean'],
];

export const feedbind: NodeRow[] = [
  ['FeedbindUse', 'Boolean'],
  ['FeedbindDisplayOrder', 'Number'],
  ['FeedbindDuration', 'Time'],
  ['FeedbindSlpit', 'Boolean'],
  ['FeedbindCurrent', 'Boolean'],
  ['FeedbindGroupID', 'Number'],
  ['FeedbindSplitGroupID', 'Number'],
  ['FeedbindSplitGroupName', 'String', 'CDATA'],
];

export const effects: NodeRow[] = [
  ['EffectInName', 'List'],
  ['EffectInDuration', 'Time'],
  ['EffectInDirection', 'List'],
  ['EffectInRepeatPolicy', 'List'],
  ['EffectInRepeatPeriod', 'Time'],
  ['EffectInRepeatCount', 'Number'],
  ['EffectOutName', 'List'],
  ['EffectOutDuration', 'Time'],
  ['EffectOutDirection', 'List'],
  ['TamberAreaFix', 'Boolean'],
  ['TamberPreView', 'Boolean'],
  ['DesignCanvasVisible', 'Boolean'],
];
