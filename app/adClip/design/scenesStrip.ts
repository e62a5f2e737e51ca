import { html, type TemplateResult } from 'lit-html';
import { fileAddress } from '../../../base/model/paths';
import type { ClipScreen } from '../clipScreen';
import type { Clip } from '../model/records';

/** Shows another scene on the canvas. */
export function showScene(screen: ClipScreen, clip: Clip, index: number): void {
  clip.activeEleIndex = index;
  clip.isEdited = true;
  screen.selected = undefined;
  screen.draw();
}

/** All scenes of the clip: a tap shows one. */
export const scenesStrip = (screen: ClipScreen, clip: Clip): TemplateResult => html`
  <section class="slideStrip" id="frameImagesDivId">
    <div class="pictures">
      ${clip.element.map(
        ({ thumbPath }, index) => html`
          <button type="button" class="picture ${index === clip.activeEleIndex ? 'selected' : ''}" data-slide=${index}
            aria-pressed=${index === clip.activeEleIndex} @click=${() => showScene(screen, clip, index)}>
            <img src=${fileAddress(thumbPath)} alt="" draggable="false">
          </button>`,
      )}
    </div>
  </section>`;
