import { expect, test } from 'vitest';
import { clearStack, makeStack, pop, push } from './history';

test('the last twenty steps can be undone, and the button knows when there are none', () => {
  const heard: boolean[] = [];
  const stack = makeStack<number>((hasEntries) => heard.push(hasEntries));
  for (let step = 1; step <= 21; step++) push(stack, step);
  const undone = Array.from({ length: 21 }, () => pop(stack));
  expect(undone).toEqual([...Array.from({ length: 20 }, (_, index) => 21 - index), undefined]);
  expect(heard.indexOf(false)).toBe(40);
  push(stack, 1);
  clearStack(stack);
  expect([heard.at(-1), pop(stack)]).toEqual([false, undefined]);
});
