import { html, nothing, type TemplateResult } from 'lit-html';
import { unsafeSVG } from 'lit-html/directives/unsafe-svg.js';
import './barItem.css';

interface BarItemOptions {
  id?: string;
  /**
   * "next" for the next step, "icon-disabled" if the action is disabled (together with "sourceBrowser" it can still be
   * tapped)
   */
  look?: string;
  /** Whether its panel is open. Only for actions that have a panel. */
  isOpen?: boolean | undefined;
}

/**
 * An action in the `tools` below the title bar or in the `bottomBar`. Some bars show only the icons, so the label is also
 * a tooltip.
 */
export function barItem(
  icon: string,
  label: string,
  action: () => void,
  { id = '', look = '', isOpen }: BarItemOptions = {},
): TemplateResult {
  return html`
    <button type="button" id=${id || nothing} class="barItem ${isOpen ? 'selected' : look}" active-class="true" title=${label}
      aria-disabled=${look.startsWith('icon-disabled')} aria-expanded=${isOpen ?? nothing}
      @click=${action}>
      ${unsafeSVG(icon)}<span>${label}</span>
    </button>`;
}
