/**
 * Keeps the screen on, where the browser can: a phone that falls asleep stops the page, and what that was doing. Answers
 * a function that lets it sleep again.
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
  // Low batteries refuse.
  const tryToHold = () => hold().catch((error: Error) => console.warn(`stayAwake :: ${error.message}`));
  document.addEventListener('visibilitychange', tryToHold, { signal: ending.signal });
  void tryToHold();
  return () => ending.abort();
}
