import { BLANK_LAYOUT } from './constants';
import type { Design, ReadonlyDesign } from './design';
import { isElementTypeMainFrame } from './ids';
import { groupWith, recordOf } from './lookup';

/**
 * What the user has chosen, by its id: undoing may bring back copies of records. An element floats on the canvas, or is
 * a text that belongs to a frame.
 */
export type Selection =
  | { kind: 'canvas' }
  | { kind: 'frame'; id: string }
  | { kind: 'element'; id: string }
  | { kind: 'group'; id: string }
  | { kind: 'several'; ids: string[] };

export const nothingSelected: Selection = { kind: 'canvas' };

/** The ids of all that is selected; what was selected last comes last. */
export function selectedIds(selection: Selection): string[] {
  if (selection.kind === 'several') return selection.ids;
  return selection.kind === 'canvas' ? [] : [selection.id];
}

/** Whether something can be moved, alone or with others: frames of a layout and texts in frames stay where they are. */
export function isMovable({ innerFrames, groups, frameLayout }: ReadonlyDesign, id: string): boolean {
  return id in innerFrames ? frameLayout === BLANK_LAYOUT : id in groups || isElementTypeMainFrame(id);
}

/** What of a selection the design still holds. */
export function stillThere(design: Design, selection: Selection): Selection {
  const exists = (id: string) => recordOf(design, id) !== undefined;
  if (selection.kind === 'canvas') return selection;
  if (selection.kind !== 'several') return exists(selection.id) ? selection : nothingSelected;
  // What has been grouped since is there as its group.
  const ids = selection.ids.filter(exists).map((id) => groupWith(design, id)?.id ?? id);
  return ids.length > 0 ? { kind: 'several', ids: [...new Set(ids)] } : nothingSelected;
}
