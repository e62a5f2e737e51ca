/** What the first screen opens with. */
export interface StartView {
  /** the choice of a model type, or the form for a store */
  view: 'model' | 'store';
  mode: 'ADD' | 'EDIT';
  /** which store is edited */
  storeIndex: number;
  /** whether an arrow leads back to the settings */
  hasWayBack: boolean;
}

/** Chooses by the address, and by what is set up already. */
export function startView(
  query: Record<string, string>,
  hasStore: boolean,
  hasModelType: boolean,
): StartView {
  const { OperationType: mode, WhereFrom: origin } = query;
  const isGiven = mode === 'ADD' || mode === 'EDIT';
  const isModelMissing = hasStore && !hasModelType && !isGiven;
  return {
    view: origin === 'Model' || isModelMissing ? 'model' : 'store',
    mode: mode === 'EDIT' ? 'EDIT' : 'ADD',
    storeIndex: Number.parseInt(query.StoreIndex ?? '', 10) || 0,
    hasWayBack: isGiven && hasModelType,
  };
}
