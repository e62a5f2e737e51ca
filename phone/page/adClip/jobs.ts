import { clipCancelled, clipFileMissing } from '../../contract/adClip';
import type { Service } from '../service';

/** What a job goes by: it may end early, and says how far it is in per cent. */
export interface Talk {
  signal: AbortSignal;
  tell(percent: number): void;
}

const running = new Set<AbortController>();
let last: Promise<unknown> = Promise.resolve();
let percent = 0;

/** How far the running job is. */
export const progress = () => percent;

/**
 * A job that waits for those before it. It changes what the engine knows in one go with its answer: cancelled before
 * that, it has changed nothing.
 */
export function job(run: (talk: Talk, values: unknown[]) => Promise<unknown>): Service {
  return (values, succeed, fail) => {
    const ending = new AbortController();
    const { signal } = ending;
    running.add(ending);
    const tell = (now: number) => {
      const whole = Math.floor(now);
      if (signal.aborted || whole <= percent) return;
      percent = whole;
      succeed(whole);
    };
    const work = async () => {
      signal.throwIfAborted();
      percent = 0;
      return run({ signal, tell }, values);
    };
    const failed = (error: Error) => {
      if (signal.aborted) succeed(clipCancelled);
      else if (error.message === clipFileMissing) succeed(clipFileMissing);
      else fail(error.message);
    };
    last = last
      .then(work)
      .then(succeed, failed)
      // A screen that stumbles over an answer holds up no other job.
      .catch(reportError)
      .finally(() => running.delete(ending));
  };
}

/** Ends all that runs or waits; each job has given its last answer then. */
export async function cancelJobs(): Promise<void> {
  for (const ending of running) ending.abort();
  await last;
}
