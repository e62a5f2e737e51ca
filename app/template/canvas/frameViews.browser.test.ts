import { expect, test } from 'vitest';
import { IMAGE } from '../model/constants';
import { textInfo } from '../model/records';
import { withFrame } from '../model/testDesigns';
import { openCanvas } from '../testCanvas';

test.each([2, 4] as const)('a text on a photo keeps to its place, on model type %i', (modelType) => {
  const editor = openCanvas(modelType);
  const frame = withFrame(editor.design, [IMAGE], [100, 100, 400, 300]);
  frame.element[0]?.textElms.push(Object.assign(textInfo(120, 130, 200, 40), { text: 'Plum cake' }));
  editor.draw();
  const picture = document.querySelector('[id$="_InrElm_Img"], [id$="_SlideElm"]');
  const { width = 0, height = 0 } = picture?.getBoundingClientRect() ?? {};
  expect([width, height].map(Math.round)).toEqual([200, 40]);
});
