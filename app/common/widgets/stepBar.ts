import { html, type TemplateResult } from 'lit-html';
import nextIcon from 'lucide-static/icons/chevron-right.svg?raw';
import { iconButton } from './titleBar';
import './stepBar.css';

/** The four steps from a choice to the finished work, the first one lit, with the arrow to the next. */
export function stepBar(isReady: boolean, next: () => void): TemplateResult {
  const dot = (step: number) => html`<span class=${step === 1 ? 'step current' : 'step'}>${step}</span>`;
  return html`
    <div class="stepBar">
      <div class="steps" aria-hidden="true">${[1, 2, 3, 4].map(dot)}</div>
      ${iconButton(nextIcon, '2 / 4', next, isReady ? 'next' : 'next disabled')}
    </div>`;
}
