import { NO_SPACE_AVAILABLE_ON_MOBILE } from '../contract/codes';
import type { TaskReport } from '../contract/tasks';
import { isDiskFull } from './failures';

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

/** Why something couldn't be brought to the phone: its disk is full, or what else is said. */
export function storingError(error: unknown, failure: string, sentence: string): TaskError {
  return isDiskFull(error as Error)
    ? new TaskError(NO_SPACE_AVAILABLE_ON_MOBILE, 'The phone’s disk is full.')
    : new TaskError(failure, sentence);
}
