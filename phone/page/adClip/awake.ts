/** Keeps the phone's screen on while some work runs: a phone that falls asleep stops the page. */
export async function awake<Result>(work: () => Promise<Result>): Promise<Result> {
  let lock: Promise<WakeLockSentinel | undefined> | undefined;
  const hold = () => {
    // Low batteries refuse, and so do browsers that don't know it.
    if (document.visibilityState === 'visible')
      lock = Promise.resolve(navigator.wakeLock?.request()).catch(() => undefined);
  };
  hold();
  // The browser lets go when another app comes to the front.
  document.addEventListener('visibilitychange', hold);
  try {
    return await work();
  } finally {
    document.removeEventListener('visibilitychange', hold);
    void lock?.then((held) => held?.release());
  }
}
