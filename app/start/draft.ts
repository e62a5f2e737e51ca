import { keepDraft, keptDraft } from '../common/draft';
import type { StoreScreen } from './storeScreen';

/** What the user has entered. */
const draftOf = ({ typedName, section, hours }: StoreScreen) => ({ typedName, section, hours });

function restore(screen: StoreScreen, { typedName, section, hours }: ReturnType<typeof draftOf>): void {
  const { store, ...form } = hours;
  Object.assign(screen, { typedName, section, signText: typedName, stage: 'form' });
  Object.assign(screen.hours, form);
  Object.assign(screen.hours.store, store, { storeName: typedName });
}

/** Restores an unfinished form, and keeps it until the store is saved. */
export function keepForm(screen: StoreScreen): void {
  const entered = () => JSON.stringify([screen.typedName, screen.hours.store.days]);
  const before = entered();
  const isChanged = () => screen.stage !== 'summary' && entered() !== before;
  const draft = keptDraft<ReturnType<typeof draftOf>>();
  if (draft) restore(screen, draft);
  keepDraft(() => (isChanged() ? draftOf(screen) : undefined), isChanged);
}
