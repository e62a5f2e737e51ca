const listeners = new Set<() => void>();

export function pressBackKey(): void {
  for (const listener of listeners) listener();
}

/** The phone's back key: the one drawn at the edge, and Escape. */
export function listenToBackKey(listener: () => void): void {
  listeners.add(listener);
}

export function startBackKey(): void {
  document.addEventListener('keydown', (event) => {
    if (event.key !== 'Escape' || event.defaultPrevented || event.isComposing || event.repeat) return;
    event.preventDefault();
    pressBackKey();
  });
}
