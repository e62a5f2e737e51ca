/** Ends with the next frame. Out of sight there are none: what waits for one goes on at once. */
export function nextFrame(): Promise<void> {
  return new Promise((resolve) => {
    const end = () => {
      document.removeEventListener('visibilitychange', end);
      resolve();
    };
    document.addEventListener('visibilitychange', end);
    requestAnimationFrame(end);
    if (document.hidden) end();
  });
}
