import { readQuery, writeQuery } from '../../base/model/query';
import { openInPlace, setAddress } from '../../phone/page/browserBack';
import { forgetDraft } from './draft';
import { leavePage } from './place';

export type ScreenName =
  | 'index'
  | 'quickstart/QuickStart'
  | 'template/template'
  | 'schedule/Schedule'
  | 'send/Send'
  | 'settings/Settings'
  | 'adClip/adClip';

/** Leaves this screen for another; nothing held in memory survives. */
export function openScreen(screen: ScreenName, query: Record<string, string | number | boolean> = {}): void {
  const page = `${import.meta.env.BASE_URL}${screen}.html`;
  leavePage(page);
  forgetDraft();
  openInPlace(page + writeQuery(query));
}

/** Has a reload open this screen with other values. Phones reload apps that were out of sight. */
export function setUrlVars(query: Record<string, string | number | boolean>): void {
  forgetDraft();
  setAddress(location.pathname + writeQuery(query));
}

/** What the screen before handed over in this screen's address. */
export function getUrlVars(): Record<string, string> {
  return readQuery(location.href);
}

export function returnToHome(): void {
  openScreen('quickstart/QuickStart');
}
