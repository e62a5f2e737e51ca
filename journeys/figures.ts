import { expect } from 'vitest';

/** Prints a figure, which may not be above its limit. */
export function report(figure: string, value: number, limit: number): void {
  console.log(`${figure}: ${value.toFixed(2)} (at most ${limit})`);
  expect(value, figure).toBeLessThanOrEqual(limit);
}

export function median(values: number[]): number {
  return values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)] ?? Number.NaN;
}
