import { LANDSCAPE, PORTRAIT } from '../../../base/model/constants';
import type { ModelType } from '../../../base/model/playerTypes';
import library from '../../resource/JSON/templates.json';
import { FREE_LAYOUT } from '../model/constants';
import { type Design, newDesign } from '../model/design';
import { floatingElementId } from '../model/ids';
import { type LibraryDocument, type LibraryEntry, listOf } from '../model/layout';
import { fillFramesFromID } from './buildDesign';

/** The ready-made designs with texts. */
export const designsWithTexts: LibraryEntry[] = (library as LibraryDocument).templateRoot.templates.flatMap(
  ({ template }) => template.filter(({ texts }) => texts),
);

/** Those with a heading, dishes and prices. */
export const priceBoards = designsWithTexts.filter(({ texts }) => listOf(texts?.textElm).length === 3);

export function openReadyMade(entry: LibraryEntry, modelType: ModelType): Design {
  const orientation = entry.id.startsWith('L') ? LANDSCAPE : PORTRAIT;
  const design = newDesign(orientation, FREE_LAYOUT, modelType, { w: 1280, h: 720 });
  fillFramesFromID(design, { landscape: [entry], portrait: [entry] }, entry.id, '');
  return design;
}

/** The dishes and the prices of a board. */
export const columnsOf = ({ mainFrame }: Design) =>
  mainFrame.element.flatMap((element, index) => {
    const [line] = element?.textElms ?? [];
    return line?.isColumn ? [{ line, id: floatingElementId(index) }] : [];
  });
