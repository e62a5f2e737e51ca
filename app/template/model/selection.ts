import type { Design } from './design';
import { recordOf } from './lookup';

/**
 * What the user has chosen, by its id: undoing may bring back copies of records. An element floats on the canvas, or is
 * a text that belongs to a frame.
 */
export type Selection =
  | { kind: 'canvas' }
  | { kind: 'frame'; id: string }
  | { kind: 'element'; id: string }
  | { kind: 'several'; ids: string[] };

export const nothingSelected: Selection = { kind: 'canvas' };

/** What of a selection the design still holds. */
export function stillThere(design: Design, selection: Selection): Selection {
  const exists = (id: string) => recordOf(design, id) !== undefined;
  if (selection.kind === 'canvas') return selection;
  if (selection.kind !== 'several') return exists(selection.id) ? selection : nothingSelected;
  const ids = selection.ids.filter(exists);
  return ids.length > 0 ? { kind: 'several', ids } : nothingSelected;
}
