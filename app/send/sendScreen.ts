import type { LfdDeviceInfo } from '../common/manager/displayQueue';
import { Category } from '../common/model/constants';
import { type DisplayList, newDisplayList } from '../displays/displayList';
import { type DisplayRow, storageLine } from '../displays/model/displayRow';

/** What the schedule screen hands over in the address; it gets all of it back. */
export interface Opening {
  schedulePath: string;
  scheduleName: string;
  navigateFromSchedule: string;
  navigateFromTemplate: string;
  category: string;
}

/** A display of a run, and the row that shows it: a list that is made anew has others. */
export interface Served {
  device: LfdDeviceInfo;
  row: DisplayRow;
}

/** A schedule on its way to the displays that were chosen. What the list does meanwhile changes nothing of it. */
export interface Run {
  /** in the order of the device protocol manager's queue: the topmost of the list comes last */
  served: Served[];
  /** The designs are prepared, and it has begun to send. */
  isSending: boolean;
}

/**
 * What the send screen shows. Its parts are functions from this record to what they draw; whoever changes it asks for a
 * new drawing.
 */
export interface SendScreen {
  opening: Opening;
  list: DisplayList;
  run?: Run | undefined;
  /** how the last run went, until something else is begun */
  result?: 'sent' | 'failed' | undefined;
  /** ends with all that the device protocol manager had to tell of the last run */
  lastRun: Promise<void>;
  /** The user has cancelled something, which isn't over yet. */
  isCanceling: boolean;
  /** takes the busy overlay off the screen */
  uncovering?: ReturnType<typeof setTimeout> | undefined;
  draw: () => void;
}

export const hasSteps = ({ opening }: SendScreen): boolean => opening.category !== Category.CUSTOM;

const refusedSymbols = '*"\\/?|<>+=%@#$^&()\';!,`~{}[]×÷¥₩○□♤♢☆°•¤《》›₹';

export function newScreen(query: Record<string, string>, draw: () => void): SendScreen {
  const { schedulePath = '', scheduleName = '', category = '' } = query;
  const { navigateFromSchedule = '', navigateFromTemplate = '' } = query;
  const kind = { pinPage: 3, rowId: String, usableLine: storageLine, isLockedAlone: false, refusedSymbols };
  return {
    opening: { schedulePath, scheduleName, navigateFromSchedule, navigateFromTemplate, category },
    list: newDisplayList(kind, draw),
    lastRun: Promise.resolve(),
    isCanceling: false,
    draw,
  };
}
