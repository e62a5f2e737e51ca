/**
 * What a call to the phone reaches: takes the values as one list, in both call forms, and answers through
 * `succeed` (a stream of events: again and again) or `fail`.
 */
export type Service = (
  values: unknown[],
  succeed: (answer?: unknown) => void,
  fail: (reason: string) => void,
) => void;

/** A service that does one thing and answers once. */
export function once(run: (...values: never[]) => unknown): Service {
  return (values, succeed, fail) => {
    const done = Promise.resolve().then(() => run(...(values as never[])));
    done.then(succeed, (error: unknown) => fail(error instanceof Error ? error.message : String(error)));
  };
}

/** A service that reports events for as long as the screen lives. */
export function stream(listen: (report: (event: unknown) => void) => void): Service {
  return (_values, succeed) => listen(succeed);
}
