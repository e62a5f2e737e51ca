import { opened } from '../../phone/page/backKey';
import { openView } from '../common/place';
import type { Runner } from '../displays/runner';
import type { PackScreen } from '../packs/downloading';
import type { Holiday, Period } from './model/holidays';
import type { Timer } from './model/timers';

/** The holidays that the user has seen; displays get them in this order. */
export interface HolidayList {
  /** those from before by their dates, new ones above them, and below them what other browsers add meanwhile */
  all: Holiday[];
  /** the one that is being edited, with the dates that it is to get */
  edited?: (Period & { holiday: Holiday; canSave: boolean }) | undefined;
  /** ends when the one that was saved last is stored, or wasn't to be */
  storing?: Promise<void>;
}

/** The sections, and what they lead to. */
export type PageName =
  | 'Model-selection'
  | 'power-cntrl'
  | 'Store'
  | 'Font'
  | 'DesignElements'
  | 'AboutSoftware'
  | 'Firmware-update'
  | 'holidays'
  | 'displays'
  | 'fontLicense'
  | 'openSourceLicense';

/** What the settings show. Whoever changes it asks for a new drawing. */
export interface SettingsScreen extends PackScreen {
  /** what lies over the list of sections, or slides out of sight */
  page?: PageName | undefined;
  isPageOpen: boolean;
  /** ends when it is known what other browsers have changed: sections open after it */
  reading: Promise<void>;
  timers: Timer[];
  /** the position of the timer that is unfolded */
  openTimer?: number | undefined;
  /** There is something to send to displays, as far as anybody has looked. */
  canApply: boolean;
  /** Displays get no holidays before the user has seen them. */
  holidays?: HolidayList | undefined;
  /** the displays to which something is sent */
  displays?: Runner | undefined;
}

/** The list of sections, before anything is known. */
export const newScreen = (draw: () => void): SettingsScreen => ({
  isPageOpen: false,
  reading: Promise.resolve(),
  timers: [],
  canApply: true,
  downloading: { progress: 0 },
  draw,
});

/** Opens a page over the one before. `leave` may ask before the user goes back. */
export function openPage(
  screen: SettingsScreen,
  page: PageName,
  leave: (go: () => void) => void = (go) => go(),
): void {
  const { page: before, isPageOpen } = screen;
  const closeView = openView(() => {
    screen.isPageOpen = isPageOpen;
    // The first one still shows what it is while it slides out.
    if (isPageOpen) screen.page = before;
    screen.draw();
  });
  const closed = opened(() =>
    leave(() => {
      closed();
      closeView();
    }),
  );
  Object.assign(screen, { page, isPageOpen: true });
  screen.draw();
}
