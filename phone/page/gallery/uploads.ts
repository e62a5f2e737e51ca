import { phoneLayer } from '../layer';
import { gallery, isUploading } from './gallery';

/** The progress of all uploads together, in percent. */
export function uploadedShare(): string {
  const shares = gallery.uploads.map((item) => (isUploading(item) ? item.share : 1));
  return `${Math.round((100 * shares.reduce((sum, share) => sum + share, 0)) / shares.length)}%`;
}

/** Shows the progress while the gallery is closed. */
const badge = document.createElement('span');
badge.className = 'uploads';
badge.innerHTML = '<i class="ring"></i>';

/** Redraws all that shows the progress of uploads. */
export function drawUploads(): void {
  gallery.draw();
  if (gallery.uploads.length === 0) {
    badge.remove();
    return;
  }
  badge.style.setProperty('--value', uploadedShare());
  if (!badge.isConnected) phoneLayer().append(badge);
}
