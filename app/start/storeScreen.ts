import { touchDone } from '../../base/touch/touchDone';
import { savedStores } from '../data/storeDatabase';
import type { StartView } from './model/startView';
import { storeOf } from './model/storeHours';
import { type StoreView, storeView } from './model/storeView';

/** Where the user goes from here. */
export interface StoreExits {
  /** the user is done with the store, and no model type is chosen yet */
  chooseModel(): void;
  hasModelType: boolean;
  /** a store was saved */
  saved(): void;
}

/** The form for a store, and the summary that follows it. Whoever changes it asks for a new drawing. */
export interface StoreScreen extends StoreView {
  exits: StoreExits;
  /** what moves the form: it changes as soon as no finger can miss its aim by that */
  room: Pick<StoreView, 'isTyping' | 'warning'>;
  /** The name is being left for something else than the next question. */
  isLeaving: boolean;
  /** when the question that is open was opened */
  openedAt: number;
  /** brings a store's page into the summary's view */
  showPage(position: number, glide: boolean): void;
  draw(): void;
}

export const newScreen = (start: StartView, exits: StoreExits, draw: () => void): StoreScreen => ({
  ...storeView(start, savedStores().map(storeOf)),
  exits,
  room: { isTyping: false },
  isLeaving: false,
  openedAt: Number.NEGATIVE_INFINITY,
  showPage: () => {},
  draw,
});

/** Changes what moves the form. */
export async function makeRoom(screen: StoreScreen, change: Partial<StoreScreen['room']>): Promise<void> {
  Object.assign(screen.room, change);
  await touchDone();
  Object.assign(screen, screen.room);
  screen.draw();
}

export const currentStore = ({ stores, current }: StoreScreen) => stores[current];

/** At once: while the page glides, a finger misses what it aims at. */
export const scrollToEnd = () =>
  scrollTo({ top: document.documentElement.scrollHeight, behavior: 'instant' });
