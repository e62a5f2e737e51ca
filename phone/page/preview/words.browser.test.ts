import { render } from 'lit-html';
import { expect, test, vi } from 'vitest';
import type { Preview } from './preview';
import { text } from './testRecord';
import { textView } from './words';

vi.mock('../../../base/touch/textZoom', () => ({ textZoom: () => 1.3 }));

test('a text keeps its size on phones that enlarge all text', () => {
  const box = document.createElement('div');
  const { signal: closed } = new AbortController();
  render(textView(text([0, 0, 400, 100], 'Sale', { TextFontSize: 20 }), { closed } as Preview), box);
  const { fontSize = '' } = box.querySelector<HTMLElement>('.words')?.style ?? {};
  expect(1.3 * Number.parseFloat(fontSize)).toBeCloseTo(20);
});
