/** What a call's list of values must look like, one schema for each. */
export function valuesOf(takes: object[]): object {
  const length = takes.length;
  return { type: 'array', minItems: length, maxItems: length, ...(length > 0 && { items: takes }) };
}
