import { Category, LANDSCAPE, type Orientation, PORTRAIT } from '../../../base/model/constants';
import { getParseIntInDec } from '../../../base/model/numbers';
import { decodeThumbPath, retrieveFileName } from '../../../base/model/paths';

/** What the screen's address asks for. */
export interface Opening {
  /** a design without steps, a new one of Quick Start, or one of Quick Start that comes back from the schedule */
  way: 'custom' | 'quickStart' | 'fromSchedule';
  category: string;
  /** Nothing when the address leaves it to what was used last. */
  orientation?: Orientation;
  /** the saved design to open, and its name */
  templatePath: string;
  name: string;
  /** what the schedule screen gets back after saving */
  schedule: { scheduleName: string; schedulePath: string; isNewSchedule: string };
}

/** Reads the address' values; they come as they are written there. */
export function readOpening(query: Record<string, string | undefined>): Opening {
  const { category = '', orientation, scheduleName = '', schedulePath = '', isNewSchedule = '' } = query;
  const templatePath = decodeThumbPath(query.templatePath ?? '');
  const isQuickStart = category !== Category.CUSTOM;
  return {
    way: isQuickStart ? (templatePath ? 'fromSchedule' : 'quickStart') : 'custom',
    category,
    ...(getParseIntInDec(orientation ?? '') === PORTRAIT && { orientation: PORTRAIT }),
    templatePath,
    name: retrieveFileName(templatePath).replace('.LFD', ''),
    schedule: { scheduleName, schedulePath, isNewSchedule },
  };
}

/** The orientation used last, as it is stored. */
export function storedOrientation(stored: string): Orientation {
  return getParseIntInDec(stored) === PORTRAIT ? PORTRAIT : LANDSCAPE;
}
