import { themes } from '../../../base/model/constants';
import type { TextKey } from '../../../base/model/textKeys';

/** A theme of ad clips, as the user chooses it. */
export interface ClipTheme {
  /** what is kept of the choice */
  id: string;
  number: number;
  name: TextKey<'QuickStart'>;
  /** stands in the names of its pictures */
  short: string;
}

export const clipThemes: [ClipTheme, ...ClipTheme[]] = [
  { id: 'Choice1', number: themes.MODERN, name: 'PDX_SID_MODERN', short: 'md' },
  { id: 'Choice2', number: themes.SPORTY, name: 'PDX_SID_SPORTY', short: 'sp' },
  { id: 'Choice3', number: themes.VIVID, name: 'PDX_SID_VIVID', short: 'vid' },
];
