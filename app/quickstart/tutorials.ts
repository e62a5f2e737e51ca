import { html, type TemplateResult } from 'lit-html';
import { unsafeSVG } from 'lit-html/directives/unsafe-svg.js';
import backIcon from 'lucide-static/icons/chevron-left.svg?raw';
import seenIcon from 'lucide-static/icons/circle-check.svg?raw';
import playIcon from 'lucide-static/icons/play.svg?raw';
import { text } from '../../base/model/texts';
import { logError } from '../common/logger';
import { mUiHandler } from '../common/plugins/uiHandler';
import { resourceAddress } from '../common/resources';
import { getObj, setObj } from '../common/webStorage';
import { iconButton, titleBar } from '../common/widgets/titleBar';
import type { HomeScreen } from './homeScreen';
import { type TutorialVideo, tutorialVideos } from './model/tutorialVideos';

const visited = () => getObj<string[]>(localStorage, 'tutorialVisited') ?? [];

const titleOf = ({ title }: TutorialVideo) =>
  title === 'PDX_SID_CREATE_AD_CLIP' ? text('Adclip', title) : text('QuickStart', title);

export function tutorials(screen: HomeScreen): TemplateResult {
  const seen = visited();
  const play = ({ id, address }: TutorialVideo) => {
    if (!seen.includes(id)) setObj(localStorage, 'tutorialVisited', [...seen, id]);
    mUiHandler
      .openYouTubeVideo(id, resourceAddress(address))
      .catch((error: Error) => logError(error.message, 'openYouTubeVideo'));
    screen.draw();
  };
  let number = 0;
  const entry = (video: TutorialVideo) => html`
    <button type="button" class="card video" @click=${() => play(video)}>
      <span class="videoPicture">
        <img src=${resourceAddress(video.picture)} alt="">
        <span class="playMark">${unsafeSVG(playIcon)}</span>
      </span>
      <span class=${seen.includes(video.id) ? 'videoTitle seen' : 'videoTitle'}>
        ${++number}. ${titleOf(video)} ${unsafeSVG(seenIcon)}
      </span>
    </button>`;
  return html`
    <section class="layer tutorials">
      ${titleBar(
        text('QuickStart', 'COM_TV_SID_TUTORIAL'),
        iconButton(backIcon, text('Send', 'COM_TV_SID_HOME'), () => screen.closeLayer()),
      )}
      ${tutorialVideos.map(
        ([heading, videos]) => html`
          <h2>${text('QuickStart', heading)}</h2>
          <div class="videos">${videos.map(entry)}</div>`,
      )}
    </section>`;
}
