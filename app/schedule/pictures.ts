import { html, type TemplateResult } from 'lit-html';
import { fileAddress } from '../../base/model/paths';
import { resourceAddress } from '../common/resources';
import { getSystemRootPath } from '../common/systemRoot';

/** Designs keep the names of their pictures when they change. */
const loadedAt = Date.now();

/** The address of a thumbnail, whose path may begin at the root or below it. */
function addressOf(path: string): string {
  const root = getSystemRootPath();
  return fileAddress(path.startsWith(root) ? path : root + path);
}

/** The larger thumbnail is missing where a design was made by an older app; then the smaller one serves. */
function takeSmaller({ currentTarget }: Event): void {
  const picture = currentTarget as HTMLImageElement;
  const smaller = picture.src.replace('.PNG.PNG?', '.PNG?');
  if (smaller !== picture.src) picture.src = smaller;
}

const show = ({ currentTarget }: Event) => (currentTarget as HTMLImageElement).classList.add('loaded');

/** The picture of a design, or of a playlist: that of its first design. An empty one has a drawing. */
export function designPicture(path: string): TemplateResult {
  const address = path
    ? `${addressOf(path)}.PNG?tempTimestamp=${loadedAt}`
    : resourceAddress('img/schedule/empty_playlist.svg');
  return html`
    <span class=${path ? 'designPicture' : 'designPicture emptyPlaylist'}>
      <img src=${address} alt="" draggable="false" @load=${show} @error=${takeSmaller}>
    </span>`;
}
