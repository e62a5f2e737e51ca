import { gallery } from './gallery';

/** What the gallery covers of the window now. */
export type Room = 'closed' | 'head' | 'open';

const heights: Record<Room, string> = { closed: '0px', head: 'var(--bar-height)', open: '45dvh' };
const listeners = new Set<(room: Room) => void>();
let told: Room = 'closed';

/**
 * Reports when the gallery comes, when it makes way for what is dragged out of it, and when it goes. The page's
 * `--gallery-height` is what it covers of the window then.
 */
export function listenToGallery(report: (room: Room) => void): void {
  listeners.add(report);
}

export function tellRoom(): void {
  const room = !gallery.isOpen ? 'closed' : gallery.isLowered ? 'head' : 'open';
  if (room === told) return;
  told = room;
  document.documentElement.style.setProperty('--gallery-height', heights[room]);
  for (const report of listeners) report(room);
}
