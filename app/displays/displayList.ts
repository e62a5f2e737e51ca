import { CONNECTION_WIFI } from '../../base/model/connections';
import { QKN_MODEL, STRETCH_MODEL } from '../../base/model/playerTypes';
import { getActivePlayerType } from '../common/playerType';
import { checkConnection } from './connection';
import type { Device } from './model/device';
import { type DisplayRow, type RowKind, rowOf } from './model/displayRow';

/** What differs between the lists of displays in which the user chooses. */
export interface ListKind extends RowKind {
  /** what can't be typed into an address */
  refusedSymbols: string;
}

/** A list of displays, and what the user does with it. Whoever changes it asks for a new drawing. */
export interface DisplayList {
  kind: ListKind;
  /** Displays of this model type, or a newer one, take what was made for it. */
  activeType: number;
  rows: DisplayRow[];
  /** the number in the id of the row that was made last */
  lastNumber: number;
  isWifiOn: boolean;
  isSearching: boolean;
  /** Counts fillings: what was found for an earlier one comes too late. */
  filling: number;
  isLeft: boolean;
  /** Something is sent to its displays: nothing can be chosen, deleted or searched for. */
  isBusy: boolean;
  /** the row of a typed address that is being checked */
  checked?: DisplayRow | undefined;
  /** closes the page on which an address is typed */
  closeAddress?: (() => void) | undefined;
  draw: () => void;
}

export function newDisplayList(kind: ListKind, draw: () => void): DisplayList {
  const type = getActivePlayerType();
  return {
    kind,
    // A stretched display says that it is of the other model of its generation.
    activeType: type === STRETCH_MODEL ? QKN_MODEL : type,
    rows: [],
    lastNumber: -1,
    isWifiOn: checkConnection() === CONNECTION_WIFI,
    isSearching: false,
    filling: 0,
    isLeft: false,
    isBusy: false,
    draw,
  };
}

/** A row for a display, with an id that no other row of the list has. */
export function newRow(list: DisplayList, device: Device, isStored: boolean): DisplayRow {
  const { kind, activeType } = list;
  return rowOf(device, kind, { number: ++list.lastNumber, isStored, activeType });
}

export const chosenRows = ({ rows }: DisplayList): DisplayRow[] =>
  rows.filter(({ mark }) => mark === 'sel_checkbox');

export const rowAt = ({ rows }: DisplayList, address: string): DisplayRow | undefined =>
  rows.find((row) => row.address === address);
