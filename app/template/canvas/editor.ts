import type { Point, Size } from '../../common/model/geometry';
import type { Edited } from '../history/edits';
import type { Candidates } from '../library/buildDesign';
import { type Opened, viewOf, type Zoom } from '../model/canvasRoom';
import type { View } from '../model/canvasScale';
import { getTextObjectFromId } from '../model/lookup';
import type { Refusal } from '../model/refusals';
import type { MagnetPoint } from '../model/snapping';

/** What a finger does to the canvas right now. */
export interface GestureUnderWay {
  kind: 'move' | 'resize' | 'turn' | 'moveEdge';
  /** where the thing stood when it began: it is shifted from there, which lays nothing out */
  from: Point;
  /** what it snaps to */
  guides: MagnetPoint;
}

/**
 * The editor's screen: the design and what lies beside it. All that stands on the screen is drawn from this record;
 * whoever changes it asks for a new drawing.
 */
export interface Editor extends Edited {
  /** what a Quick Start design was made of, and the layouts that suit it */
  candidates?: Candidates;
  window: Size;
  zoom: Zoom;
  /** what is open below the canvas */
  opened?: Opened | undefined;
  gesture?: GestureUnderWay | undefined;
  /** the pictures that slideshows show, by frame; without an entry it is the first */
  shown: Record<string, number>;
  /** the frame or shape on which a dragged thing would land */
  dropTarget: string;

  /** Draws the screen anew, once in the next frame. */
  draw: () => void;
  /** Tells the user why something can't be done. */
  refuse: (refusal: Refusal) => void;
  /** Closes menus and panels. */
  closeMenus: () => void;
  /** Has the user type a text, by its element's id. */
  editText: (id: string) => void;
}

/** The place of what is selected, by the id of a frame, an element or a text. */
export function placeOfId({ design }: Editor, id: string) {
  return design.innerFrames[id] ?? getTextObjectFromId(design, id);
}

/** Where the canvas stands now. */
export function viewOfEditor(editor: Editor): View {
  const { design, window, zoom, opened, selection } = editor;
  const place =
    selection.kind === 'frame' || selection.kind === 'element' ? placeOfId(editor, selection.id) : undefined;
  return viewOf(design, window, zoom, opened, place ? place.y + place.h : 0);
}
