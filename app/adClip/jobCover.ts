import { html, type TemplateResult } from 'lit-html';
import { text } from '../../base/model/texts';
import { loaderObj } from '../common/widgets/busyOverlay';
import type { ClipScreen, Job } from './clipScreen';
import { percentText } from './jobs';

function jobText(job: Job): string | TemplateResult {
  if (job.isCancelling) return text('Adclip', 'PDX_SID_CANCELING_DOT');
  // Most crops are done before there is anything to tell.
  if (job.kind === 'crop' && job.percent === 0) return '';
  return html`
    ${text('Adclip', 'PDX_SID_ANALYZING_DOT')}<br>${percentText(job)}
    <i class="progress" style="--value: ${job.percent}%"></i>`;
}

/** Covers the screen while a job lasts. `close` is what the back key does then. */
export function coverFor({ window: { w, h } }: ClipScreen, job: Job, close = () => {}): void {
  const side = Math.min(128, Math.round(0.24 * Math.min(w, h)));
  job.isCovering = true;
  loaderObj.showLoader({ text: jobText(job), lodrW: side, lodrH: side, close });
}

/** Keeps the cover over the screen in step with its job. */
export function followJob({ job }: ClipScreen): void {
  if (job?.isCovering) loaderObj.updateLoaderText(jobText(job));
}
