/**
 * Plays a sound, unless `ended` has come. Browsers keep silent until the user has touched the page: then it plays at the
 * next touch.
 */
export function playSound(player: HTMLMediaElement, ended: AbortSignal): void {
  if (ended.aborted || document.hidden) return;
  player.play().catch(({ name }: Error) => {
    if (name === 'NotAllowedError')
      document.addEventListener('pointerup', () => playSound(player, ended), { once: true, signal: ended });
  });
}
