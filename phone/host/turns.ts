/** What is kept in a file. */
export interface Kept {
  lastWork: Promise<unknown>;
}

/** One work at a time, so that none writes over what another has just kept. */
export function inTurn<Result>(kept: Kept, work: () => Promise<Result>): Promise<Result> {
  const result = kept.lastWork.then(work, work);
  kept.lastWork = result;
  return result;
}
