import { Category, LANDSCAPE } from '../../base/model/constants';
import { openView } from '../common/place';
import { type ClipTheme, clipThemes } from './model/clipThemes';

/** what the user has saved */
export type ListName = 'designs' | 'schedules';

/** What takes the place of the home page: a step of Quick Start, the themes of ad clips, or the tutorials. */
type Layer = 'categories' | 'orientations' | 'themes' | 'tutorials';

/** What the home screen shows. Whoever changes it asks for a new drawing. */
export interface HomeScreen {
  layer?: Layer | undefined;
  closeLayer(): void;
  /** presses of the back key that had nothing to close: the second one leaves the app */
  exitCounter: number;

  /** the list that has slid over the home page */
  list?: ListName | undefined;
  closeList(): void;
  /** the design or schedule that shows what can be done with it */
  inAction: string;
  /** those that are being deleted */
  leaving: Set<string>;
  /** Copies and deletions run one after another. */
  work: Promise<void>;

  /** what Quick Start is to make */
  CATEGORY_SELECTED: string;
  ORIENTATION_SELECTED: string;

  theme: ClipTheme;
  /** which of the theme's pictures is seen */
  themePicture: number;
  /** brings the next one */
  adClipThemeInterval?: ReturnType<typeof setInterval>;
  /** the phone can make clips of the theme */
  isThemeAva: boolean;
  /** it has said that it can't */
  isThemeRefused: boolean;

  draw(): void;
}

export const quickStartChoices = () => ({
  CATEGORY_SELECTED: Category.CUSTOM as string,
  ORIENTATION_SELECTED: String(LANDSCAPE),
});

export const newScreen = (draw: () => void): HomeScreen => ({
  closeLayer: () => {},
  exitCounter: 0,
  closeList: () => {},
  inAction: '',
  leaving: new Set(),
  work: Promise.resolve(),
  ...quickStartChoices(),
  theme: clipThemes[0],
  themePicture: 0,
  isThemeAva: false,
  isThemeRefused: false,
  draw,
});

/** Opens a layer over the one before. */
export function openLayer(screen: HomeScreen, layer: Layer): void {
  const { layer: before, closeLayer } = screen;
  const close = openView(() => {
    Object.assign(screen, { layer: before, closeLayer });
    screen.draw();
  });
  Object.assign(screen, { layer, closeLayer: close });
  screen.draw();
}
