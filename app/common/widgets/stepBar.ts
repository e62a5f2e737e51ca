import { html, nothing, type TemplateResult } from 'lit-html';
import backIcon from 'lucide-static/icons/chevron-left.svg?raw';
import nextIcon from 'lucide-static/icons/chevron-right.svg?raw';
import { iconButton } from './titleBar';
import './stepBar.css';

/** A way to the step before or after. */
export interface StepWay {
  id?: string;
  go: () => void;
  /** "disabled" for one that can't be used now, but answers a tap with the reason */
  look?: string;
}

/** The four steps from a choice to the finished work. */
export function stepMarks(current: number): TemplateResult {
  const look = (step: number) => (step < current ? 'past' : step === current ? 'current' : '');
  return html`
    <div class="steps" role="img" aria-label="${current} / 4">
      ${[1, 2, 3, 4].map((step) => html`<span id="stepId_${step}" class="step ${look(step)}">${step}</span>`)}
    </div>`;
}

/** The steps, with the arrows to the one before and the one after. */
export function stepBar(current: number, next?: StepWay, back?: StepWay): TemplateResult {
  const arrow = (way: StepWay, icon: string, step: number, look: string) =>
    iconButton(icon, `${step} / 4`, way.go, `${look} ${way.look ?? ''}`, way.id);
  return html`
    <div class="stepBar">
      ${back ? arrow(back, backIcon, current - 1, 'back') : nothing}
      ${stepMarks(current)}
      ${next ? arrow(next, nextIcon, current + 1, 'next') : nothing}
    </div>`;
}
