import { html, nothing, type TemplateResult } from 'lit-html';
import { unsafeSVG } from 'lit-html/directives/unsafe-svg.js';
import './barItem.css';

/**
 * Something to do, on a bar of them: the `tools` under the title bar, or the `bottomBar`. Looks: "next" is the next step,
 * "selected" what is open, "icon-disabled" what can't be used now (with "sourceBrowser" it can be tapped all the same).
 */
export function barItem(
  icon: string,
  label: string,
  action: () => void,
  { id = '', look = '' } = {},
): TemplateResult {
  return html`
    <button type="button" id=${id || nothing} class="barItem ${look}" active-class="true"
      aria-disabled=${look.startsWith('icon-disabled')} @click=${action}>
      ${unsafeSVG(icon)}<span>${label}</span>
    </button>`;
}
