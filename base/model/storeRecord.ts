/** What makes up a store. The lists have an entry for each business day, from Sunday on, joined by "||". */
export interface StoreContent {
  StoreName: string;
  /** "sun" to "sat" */
  StoreOpenDay: string;
  /** like "08:00 am-10:00 pm" */
  StoreOpenTime: string;
  /** "true" or "false" */
  isOpenFullDay: string;
}

/** A store, as the session list "STORE_INFO" holds it. */
export interface StoreRecord extends StoreContent {
  id: number;
  StoreLogo: string;
}

/** No more stores than these are kept. */
export const MAX_NUM_STORE = 10;
