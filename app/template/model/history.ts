const MAX_LIMIT = 20;

/** What the user can undo, or do again: the last steps, the newest at the end. */
export interface Stack<Entry> {
  entries: Entry[];
  /** hears whether there is anything left; the button shows it */
  changed: (hasEntries: boolean) => void;
}

export function makeStack<Entry>(changed: (hasEntries: boolean) => void = () => {}): Stack<Entry> {
  return { entries: [], changed };
}

/** Adds a step; when there are too many, the oldest is forgotten. */
export function push<Entry>(stack: Stack<Entry>, entry: Entry): void {
  stack.entries.push(entry);
  if (stack.entries.length > MAX_LIMIT) stack.entries.shift();
  stack.changed(true);
}

/** Takes the newest step. */
export function pop<Entry>(stack: Stack<Entry>): Entry | undefined {
  const entry = stack.entries.pop();
  stack.changed(stack.entries.length > 0);
  return entry;
}

export function clearStack<Entry>(stack: Stack<Entry>): void {
  stack.entries = [];
  stack.changed(false);
}
