/** Log lines for the developer console; each level can be switched off. */
export interface Logger {
  bDebug: boolean;
  bError: boolean;
}

/** The screen's log. */
export const log: Logger = { bDebug: true, bError: true };

export function logDebug(message: unknown, functionName = ''): void {
  if (log.bDebug) console.log(`DEBUG :: ${functionName} :: ${message}`);
}

export function logError(message: unknown, functionName = ''): void {
  if (log.bError) console.error(`ERROR :: ${functionName} :: ${message}`);
}

/**
 * No screen uses this: `npm run bench` measures how long something takes. A timing line: marks where a long operation
 * starts and ends.
 */
export function printGetTimeWithMiliSecTemp(from: string, to: string, state: string, what: string): void {
  const now = new Date();
  const time = [now.getHours(), now.getMinutes(), now.getSeconds(), now.getMilliseconds()].join(':');
  console.log(`PERFORMANCE LOG::${from}::${to}::${state}::${what} =${time} *** ${now.getTime()}`);
}
