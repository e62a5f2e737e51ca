import { html, nothing, type TemplateResult } from 'lit-html';
import { unsafeSVG } from 'lit-html/directives/unsafe-svg.js';
import backIcon from 'lucide-static/icons/chevron-left.svg?raw';
import wayIcon from 'lucide-static/icons/chevron-right.svg?raw';
import { text } from '../../../base/model/texts';
import { pressBackKey } from '../../../phone/page/backKey';
import { iconButton, titleBar } from './titleBar';

const titleWithBack = (title: string) =>
  titleBar(title, iconButton(backIcon, text('Settings', 'COM_SID_SETTINGS'), pressBackKey));

/** A page: its title with the way back, what scrolls, and the next step where there is one. */
export function pageFrame(title: string, content: TemplateResult, step?: TemplateResult): TemplateResult {
  return html`
    ${titleWithBack(title)}
    <div class="scroll">${content}</div>
    ${step ? html`<footer class="foot">${step}</footer>` : nothing}`;
}

/** A page that is only read: without a control in it, the keyboard scrolls it by itself. */
export const textPage = (title: string, content: TemplateResult): TemplateResult => html`
  ${titleWithBack(title)}
  <div class="scroll" tabindex="0">${content}</div>`;

/** A card that leads on. */
export function wayCard(id: string, name: string, open: () => void, icon = ''): TemplateResult {
  return html`
    <button type="button" id=${id} class="card row way" active-class="true" @click=${open}>
      ${icon ? unsafeSVG(icon) : nothing}<span class="name">${name}</span>${unsafeSVG(wayIcon)}
    </button>`;
}
