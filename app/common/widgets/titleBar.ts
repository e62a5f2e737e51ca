import { html, nothing, type TemplateResult } from 'lit-html';
import { unsafeSVG } from 'lit-html/directives/unsafe-svg.js';
import './titleBar.css';

/** A round button that shows an icon. `label` says what it does to those who don't see it. */
export function iconButton(
  icon: string,
  label: string,
  action: () => void,
  look = '',
  id = '',
): TemplateResult {
  return html`
    <button type="button" id=${id || nothing} class="iconButton ${look}" active-class="true" aria-label=${label} @click=${action}>
      ${unsafeSVG(icon)}
    </button>`;
}

/** The bar at the top of a screen: the way back if there is one, the title, and what else the screen offers. */
export function titleBar(
  title: string | TemplateResult,
  back?: TemplateResult,
  offer?: TemplateResult,
): TemplateResult {
  return html`
    <header class="titleBar">
      ${back ?? html`<span></span>`}
      ${typeof title === 'string' ? html`<h1>${title}</h1>` : title}
      ${offer ?? nothing}
    </header>`;
}
