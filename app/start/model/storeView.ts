import type { TextKey } from '../../../base/model/textKeys';
import type { StartView } from './startView';
import { type HoursForm, hoursForm, newStore, type Store, selectedDays } from './storeHours';

/** All that the form for a store and the summary after it show. */
export interface StoreView {
  mode: StartView['mode'];
  hasWayBack: boolean;
  stage: 'welcome' | 'form' | 'summary';
  /** the part of the form that is open */
  section: 'name' | 'days';
  /** all stores, with the one that is made or edited */
  stores: Store[];
  /** position of that one, or of the one that the summary shows */
  current: number;
  typedName: string;
  /** The soft keyboard covers the lower part of the screen. */
  isTyping: boolean;
  warning?: TextKey<'index'> | undefined;
  /** what the shop's sign says; empty for the usual words */
  signText: string;
  hours: HoursForm;
  /** which time the plate on the door shows */
  plateSide: 'open' | 'close';
  /** the time whose picker is open */
  editedTime?: 'openTime' | 'closeTime' | undefined;
  isSaving: boolean;
}

export function storeView({ mode, storeIndex, hasWayBack }: StartView, stored: Store[]): StoreView {
  const edited = mode === 'EDIT' ? stored[storeIndex] : undefined;
  const store = edited ?? newStore();
  return {
    mode: edited ? 'EDIT' : 'ADD',
    hasWayBack,
    stage: 'welcome',
    section: 'name',
    stores: edited ? stored : [...stored, store],
    current: edited ? storeIndex : stored.length,
    typedName: store.storeName,
    isTyping: false,
    signText: store.storeName,
    hours: hoursForm(store),
    plateSide: 'open',
    isSaving: false,
  };
}

/** The plate on the door shows hours as long as there is a day to edit. */
export function isPlateOpen({ hours, isSaving }: StoreView): boolean {
  return !isSaving && selectedDays(hours).length > 0;
}

export function namesOfOthers({ stores, current }: StoreView): string[] {
  return stores.filter((_store, index) => index !== current).map(({ storeName }) => storeName);
}

/** What keeps the store from being saved, as the text that says it. */
export function reasonNotToSave(view: StoreView): TextKey<'index'> | undefined {
  if (!view.typedName || selectedDays(view.hours).length === 0)
    return 'PDX_SID_ENTER_BOTH_STORE_NAME_BUSINESS_HOURS';
  return namesOfOthers(view).includes(view.typedName) ? 'PDX_SID_STORE_NAME_ALREADY_USE' : undefined;
}
