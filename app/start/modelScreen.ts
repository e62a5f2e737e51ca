import { setActivePlayerType } from '../common/choosePlayerType';
import { openView } from '../common/place';
import { getActivePlayerType } from '../common/playerType';
import { choiceOf, chosenType, type ModelChoice } from './model/modelRows';

/** The choice of a kind of display. Whoever changes it asks for a new drawing. */
export interface ModelScreen extends ModelChoice {
  /** The help takes the place of the choice; this closes it. */
  closeHelp?: (() => void) | undefined;
  isBusy: boolean;
  /** The user has pressed OK. */
  hasBegun(): void;
  /** The type is stored. */
  chosen(): void;
  draw(): void;
}

/** The present type is marked when the user comes to change it. */
export const newScreen = (
  isChange: boolean,
  exits: Pick<ModelScreen, 'hasBegun' | 'chosen'>,
  draw: () => void,
): ModelScreen => ({
  ...(isChange ? choiceOf(getActivePlayerType()) : { ratio: '16:9' }),
  isBusy: false,
  ...exits,
  draw,
});

export function choose(screen: ModelScreen, part: Partial<ModelChoice>): void {
  Object.assign(screen, part);
  screen.draw();
}

export function openHelp(screen: ModelScreen): void {
  screen.closeHelp = openView(() => {
    screen.closeHelp = undefined;
    screen.draw();
  });
  screen.draw();
}

export async function confirm(screen: ModelScreen): Promise<void> {
  const wanted = chosenType(screen);
  if (!wanted || screen.isBusy) return;
  screen.isBusy = true;
  screen.hasBegun();
  const isStored = await setActivePlayerType(wanted.type);
  screen.isBusy = false;
  if (isStored) screen.chosen();
}
