import type { PhoneFacts } from '../contract/host';
import { startBackKey } from './backKey';
import { listenToBrowser } from './browserBack';
import { drawEdgeKeys } from './edgeKeys';
import { fetchFacts } from './host';
import { startKeptPins } from './keptPins';
import { showKeptToast } from './toast';
import { startWifi } from './wifi';

/** Asks the phone what a screen must know before its code runs. */
export async function phoneReady(): Promise<PhoneFacts> {
  listenToBrowser();
  const facts = await fetchFacts();
  startWifi(facts.wifi);
  startKeptPins(facts.keptPins);
  return facts;
}

/** What the phone lays around the screen once that shows something. */
export function surroundScreen(): void {
  startBackKey();
  drawEdgeKeys();
  showKeptToast();
}
