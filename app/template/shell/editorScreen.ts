import type { Gathered } from '../../workbench/dropBox';
import type { Editor } from '../canvas/editor';
import type { LayoutMenu } from '../menus/layouts';
import type { SavedCopies } from '../saving/saveDesign';
import type { Opening } from './screenAddress';

/** The whole screen: the editor, and what surrounds it. */
export interface EditorScreen {
  opening: Opening;
  /** of the four steps of Quick Start; a design without steps is always in the second */
  step: 1 | 2;
  editor: Editor;
  layouts: LayoutMenu;
  /** what the design is to show, in the order in which it was chosen */
  gathered: Gathered[];
  /** the input that live TV shows, and its tile in the drop area */
  source?: number | undefined;
  sourceTile?: Gathered;
  /** the region whose inputs are offered there; the design to come begins with it */
  region: string;
  /** the input that is ticked in the open menu of sources */
  ticked?: number | 'none';
  /** the gathered one that a finger holds */
  held?: string | undefined;
  /** The design is being made of it. */
  isMaking?: boolean;
  /** the design's name; empty until it is saved */
  name: string;
  /** its last save on this visit */
  saved?: SavedCopies | undefined;
}

/** How many inputs the design is to show: 0 or 1. */
export const sourceCount = ({ source }: EditorScreen): number => (source === undefined ? 0 : 1);

export const hasSteps = ({ opening }: EditorScreen) => opening.way !== 'custom';
