import { logError } from '../common/logger';

/**
 * Keeps the screen on, where the browser can: a phone that falls asleep ends what it sends. Answers a function that lets
 * it sleep again.
 */
export function stayAwake(): () => void {
  const ending = new AbortController();
  const hold = async () => {
    // The browser takes the lock back whenever the page is out of sight.
    if (document.visibilityState !== 'visible') return;
    const lock = await navigator.wakeLock?.request('screen');
    if (ending.signal.aborted) await lock?.release();
    else ending.signal.addEventListener('abort', () => lock?.release());
  };
  const tryToHold = () => hold().catch((error: Error) => logError(error.message, 'stayAwake'));
  document.addEventListener('visibilitychange', tryToHold, { signal: ending.signal });
  void tryToHold();
  return () => ending.abort();
}
