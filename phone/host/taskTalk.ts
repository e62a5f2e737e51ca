import type { TaskReport } from '../contract/tasks';

/** How a task speaks with the page that asked for it. */
export interface TaskTalk {
  /** ends with the page, or when it cancels */
  signal: AbortSignal;
  report(message: TaskReport): void;
}

/** Why a task failed: a code for the screen, a sentence for the log. */
export class TaskError extends Error {
  constructor(
    readonly failure: string,
    sentence: string,
  ) {
    super(sentence);
  }
}
