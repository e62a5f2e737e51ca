import { html, type TemplateResult } from 'lit-html';
import { fileAddress } from '../../../base/model/paths';
import { getSystemRootPath } from '../systemRoot';
import './savedPicture.css';

/** Designs and schedules keep the names of their pictures when they change. */
const loadedAt = Date.now();

/** The address of a picture, whose path may begin at the root or below it. */
function addressOf(path: string): string {
  const root = getSystemRootPath();
  return fileAddress(path.startsWith(root) ? path : root + path);
}

/** The larger picture is missing where a design was made by an older app; then the smaller one serves. */
function takeSmaller({ currentTarget }: Event): void {
  const picture = currentTarget as HTMLImageElement;
  const smaller = picture.src.replace('.PNG.PNG?', '.PNG?');
  if (smaller !== picture.src) picture.src = smaller;
}

const show = ({ currentTarget }: Event) => (currentTarget as HTMLImageElement).classList.add('loaded');

/** The picture of a saved design or schedule. Of the two that are saved the larger one is four times as wide. */
export const savedPicture = (path: string, isLarge: boolean): TemplateResult => html`
  <img class="savedPicture" src=${`${addressOf(path)}${isLarge ? '.PNG' : ''}?timestamp=${loadedAt}`} alt=""
    draggable="false" @load=${show} @error=${takeSmaller}>`;
