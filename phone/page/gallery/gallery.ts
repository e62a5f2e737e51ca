import type { Medium, MediumKind } from '../../contract/media';
import { design } from './design';
import { offeredKinds, type Purpose, refusalToTake } from './model/choice';

/** Something in the gallery, or on its way into it. */
export interface Item {
  name: string;
  kind: MediumKind | undefined;
  /** once it has arrived */
  medium?: Medium;
  /** of a photo on its way */
  address?: string;
  /** how much of it has arrived, from 0 to 1 */
  share: number;
  /** It could not be taken in. */
  isBroken: boolean;
}

/** What the app has opened the gallery for. */
export interface Opening {
  purpose: Purpose;
  /** in the order in which they were chosen, those on their way among them */
  ticked: Item[];
  /** What the host holds is known. */
  isReady: boolean;
  /** Its choice is being handed over. */
  isDone: boolean;
  /** It made way for something of the screen: opened again, it has what was ticked. */
  isAside?: true;
  /** milliseconds in the unit in which the app counts lengths */
  unit: number;
  report(event: unknown): void;
  fail(reason: string): void;
  /** says that the back key has nothing to close any more */
  gone(): void;
  /** had the focus before */
  opener: HTMLElement | null;
}

/** The phone's gallery, over the lower part of the screen. */
export const gallery = {
  isOpen: false,
  /** the last one when it is closed: it is still seen while it slides away */
  opening: undefined as Opening | undefined,
  /** the newest first */
  items: [] as Item[],
  /** those on their way, and those that have arrived since the first of them was added */
  arriving: [] as Item[],
  /** An item hangs at a finger: only the head is left. */
  isLowered: false,
  /** The screen covers it. */
  isCovered: false,
  draw: () => {},
};

export const itemOf = (medium: Medium): Item => ({
  name: medium.name,
  kind: medium.kind,
  medium,
  share: 1,
  isBroken: false,
});

export const isComing = ({ medium, isBroken }: Item) => !medium && !isBroken;

/** What the gallery shows now. */
export function shownItems(): Item[] {
  const { items, opening } = gallery;
  const kinds = opening ? offeredKinds[opening.purpose] : [];
  return items.filter(({ kind, isBroken }) => isBroken || (kind && kinds.includes(kind)));
}

/** Whole seconds of a video, as the app counts them. */
const secondsOf = ({ kind, medium }: Item) =>
  kind === 'video' && medium ? Math.floor(medium.duration / 1000) : 0;

/** Why one more item of a kind, or a certain one, can't be taken now. */
export function refusalOf({ purpose, ticked }: Opening, kind: MediumKind, item?: Item): string | undefined {
  const kinds = ticked.flatMap((item) => item.kind ?? []);
  const seconds = (item ? [...ticked, item] : ticked).reduce((sum, one) => sum + secondsOf(one), 0);
  return refusalToTake(purpose, design, kinds, kind, seconds);
}

/** Ticks an item, or takes its tick away; answers why it can't be ticked. */
export function toggleTick(opening: Opening, item: Item): string | undefined {
  const { ticked } = opening;
  const refusal = ticked.includes(item) ? undefined : item.kind && refusalOf(opening, item.kind, item);
  if (refusal) return refusal;
  opening.ticked = ticked.includes(item) ? ticked.filter((one) => one !== item) : [...ticked, item];
  return undefined;
}

/** Takes the tick of an item away that turned out to be too long when it had arrived; answers why. */
export function checkArrived(item: Item): string | undefined {
  const { opening } = gallery;
  if (!opening?.ticked.includes(item)) return undefined;
  const ticked = opening.ticked.filter((one) => one !== item);
  const refusal = item.kind && refusalOf({ ...opening, ticked }, item.kind, item);
  if (refusal) opening.ticked = ticked;
  return refusal;
}

/** Forgets an item that could not be taken in. */
export function dropBroken(item: Item): void {
  gallery.items = gallery.items.filter((one) => one !== item);
}
