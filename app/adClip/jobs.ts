import { fillPlaceholder, text } from '../../base/model/texts';
import { clipCancelled, clipFileMissing } from '../../phone/contract/adClip';
import { isIOS } from '../common/device';
import { logError } from '../common/logger';
import { mAdclipManager } from '../common/plugins/adclipManager';
import type { Subscription } from '../common/plugins/call';
import { showFailure } from '../common/toast';
import { loaderObj } from '../common/widgets/busyOverlay';
import { closeGenericPopUp } from '../common/widgets/dialog';
import type { ClipScreen, Job } from './clipScreen';

/** How far it is, in words. */
export const percentText = ({ percent }: Job): string =>
  fillPlaceholder(text('Adclip', 'PDX_SID_MIX_PECENT_COMPLETE'), 'A', percent);

const pollTime = 500;

/** What ends the work for a cancelled job. Nobody needs to hear of it. */
const cancelled = new Error(clipCancelled);

function endJob(screen: ClipScreen, job: Job): void {
  if (screen.job !== job) return;
  screen.job = undefined;
  loaderObj.hideLoader();
  // It would ask whether to stop what has ended.
  closeGenericPopUp();
  screen.draw();
}

/** Does something that may take a while, unless something else is under way. A failure is told. */
export async function runJob(
  screen: ClipScreen,
  kind: Job['kind'],
  work: (job: Job) => Promise<void>,
): Promise<void> {
  if (screen.job) return;
  const job: Job = { kind, percent: 0, isCancelling: false };
  screen.job = job;
  screen.draw();
  try {
    await work(job);
  } catch (error) {
    if (error !== cancelled && !job.isCancelling) showFailure(error as Error, kind);
  }
  // A cancelled one ends when the engine has stopped.
  if (!job.isCancelling) endJob(screen, job);
}

/** Has the engine stop; the screen stays as it was before the job. */
export async function cancelJob(screen: ClipScreen, job: Job): Promise<void> {
  if (screen.job !== job || job.isCancelling) return;
  job.isCancelling = true;
  screen.draw();
  await mAdclipManager.cancelADClip().catch((error: Error) => logError(error.message, 'cancelADClip'));
  endJob(screen, job);
}

/** Waits for a part of a job, and goes on only if that wasn't cancelled meanwhile. */
export async function partOf<Answer>(job: Job, part: Promise<Answer>): Promise<Answer> {
  const answer = await part;
  if (job.isCancelling || answer === clipCancelled) throw cancelled;
  if (answer === clipFileMissing) throw new Error(clipFileMissing);
  return answer;
}

interface Following {
  /** what the user is shown of the engine's per cent */
  shown?(percent: number): number;
  /** It ends with this number; else with its first word. */
  endsAt?: number;
}

/** Has the engine do something of which it tells how far it is. Ends with its last answer. */
export function follow<Values extends unknown[]>(
  screen: ClipScreen,
  job: Job,
  command: Subscription<Values, unknown>,
  values: Values,
  { shown = (percent) => percent, endsAt }: Following = {},
): Promise<unknown> {
  const show = (percent: number) => {
    if (job.isCancelling) return;
    job.percent = Math.trunc(shown(percent));
    screen.draw();
  };
  const last = new Promise((resolve, reject) => {
    const hear = (answer: unknown) => {
      const percent = Number(answer);
      const isWord = Number.isNaN(percent);
      if (!isWord) show(percent);
      if (isWord || percent === endsAt) resolve(answer);
    };
    command(hear, (reason) => reject(new Error(reason)), ...values);
  });
  return partOf(job, isIOS() ? whileAsking(show, last) : last);
}

/** iPhones tell how far the engine is to those who ask. */
async function whileAsking<Answer>(show: (percent: number) => void, work: Promise<Answer>): Promise<Answer> {
  const ask = () =>
    mAdclipManager
      .getProgressValue()
      .then(Number)
      .then(show, () => undefined);
  const asking = setInterval(ask, pollTime);
  try {
    return await work;
  } finally {
    clearInterval(asking);
  }
}
