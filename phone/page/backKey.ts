/** What closes each thing that is open, the last opened at the end. */
const closers = new Set<{ close(): void }>();

/**
 * Whoever opens something says how it closes: the back key does that as long as nothing was opened after it. Answers
 * what to call once it is gone, which tells whether it was still there. What stays, because it asks first or can't be
 * left now, doesn't call it. A screen begins with how it is left itself.
 */
export function opened(close: () => void): () => boolean {
  const closer = { close };
  closers.add(closer);
  return () => closers.delete(closer);
}

/** Closes what was opened last. */
export function pressBackKey(): void {
  [...closers].at(-1)?.close();
}

/** Escape is the back key of a keyboard. */
export function startBackKey(): void {
  document.addEventListener('keydown', (event) => {
    if (event.key !== 'Escape' || event.defaultPrevented || event.isComposing || event.repeat) return;
    event.preventDefault();
    pressBackKey();
  });
}
