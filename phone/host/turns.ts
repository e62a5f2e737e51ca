/** What one piece of work after another changes. */
export interface OneAtATime {
  lastWork: Promise<unknown>;
}

/** One work at a time, so that none writes over what another has just kept. */
export function inTurn<Result>(changed: OneAtATime, work: () => Promise<Result>): Promise<Result> {
  const result = changed.lastWork.then(work, work);
  changed.lastWork = result;
  return result;
}
