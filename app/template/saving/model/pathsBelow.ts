/** The paths below a folder that records name anywhere, each with the rest of it. Parts that they share are read once. */
export function pathsBelow(folder: string, records: unknown): Map<string, string> {
  const found = new Map<string, string>();
  const read = new Set<unknown>();
  const look = (value: unknown) => {
    if (typeof value === 'string' && value.startsWith(folder)) found.set(value, value.slice(folder.length));
    if (typeof value !== 'object' || value === null || read.has(value)) return;
    read.add(value);
    Object.values(value).forEach(look);
  };
  look(records);
  return found;
}
