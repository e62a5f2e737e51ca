import { loadWhenReachable } from '../../phone/page/host';
import { logError } from './logger';

/** Loads the lists that a screen starts with. Failures are only logged: the lists keep their previous content. */
export async function loadLists(...loads: (() => Promise<unknown>)[]): Promise<void> {
  for (const result of await Promise.allSettled(loads.map(loadWhenReachable)))
    if (result.status === 'rejected') logError(String(result.reason), 'loadLists');
}
