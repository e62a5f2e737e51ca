/** Something that only one task at a time may change. */
export interface Exclusive {
  lastTask: Promise<unknown>;
}

/** Runs a task after all earlier ones have ended, so that none overwrites the changes of another. */
export function runExclusive<Result>(changed: Exclusive, work: () => Promise<Result>): Promise<Result> {
  const result = changed.lastTask.then(work, work);
  changed.lastTask = result;
  return result;
}
