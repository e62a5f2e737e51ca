import type { Editor } from '../canvas/editor';
import type { LayoutMenu } from '../menus/layouts';
import type { Opening } from './opening';

/** The whole screen: the editor, and what surrounds it. */
export interface EditorScreen {
  opening: Opening;
  /** of the four steps of Quick Start; a design without steps is always in the second */
  step: 1 | 2;
  editor: Editor;
  layouts: LayoutMenu;
  /** the design's name; empty until it is saved */
  name: string;
}

export const hasSteps = ({ opening }: EditorScreen) => opening.way !== 'custom';
