import { Category } from '../../../base/model/constants';

/** How the screen was opened: what its address asks for, and what others hear of it again. */
export interface Opening {
  category: string;
  /** Quick Start has four steps, of which this is the third; otherwise the user saves and sends by himself. */
  hasSteps: boolean;
  /** a saved schedule; without one a new week begins */
  saved?: { path: string; name: string };
  /** The new week is empty. Otherwise it holds the newest design whenever the store is open. */
  isEmpty: boolean;
  /** "true" when the editor opened the screen: the back key leads there again */
  navigateFromTemplate: string;
  navigateFromSchedule: string;
}

/** Some who open the screen encode a value twice. */
const withBlanks = (value = '') => value.replaceAll('%20', ' ');

export function readOpening(query: Record<string, string>): Opening {
  const { category = '', navigateFromTemplate = '' } = query;
  const isEmpty = query.isNewSchedule === 'true';
  const [path, name] = [withBlanks(query.schedulePath), withBlanks(query.scheduleName)];
  const isSaved = path !== '' && !isEmpty;
  return {
    category,
    hasSteps: category !== Category.CUSTOM && !isEmpty,
    ...(isSaved && { saved: { path, name } }),
    isEmpty,
    navigateFromTemplate,
    navigateFromSchedule: isSaved || isEmpty || query.navigateFromSchedule === 'true' ? 'true' : '',
  };
}
