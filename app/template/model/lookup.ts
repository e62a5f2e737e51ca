import type { Design, ReadonlyDesign } from './design';
import { isTextKind } from './elementKinds';
import { floatingElementId, getIndexOfMainFrameElementFromID, isElementTypeMainFrame } from './ids';
import type { ElementInfo, FrameInfo, Group, ReadonlyElement, TextInfo, Unchanged } from './records';

/** The frame that an id names, or in which what it names lies. */
export function frameOf(design: Design, id: string): FrameInfo | undefined {
  return design.innerFrames[id.replace(/(-elm|_Col-).*/, '')];
}

/** The id of a floating element. */
export function idOfElement({ mainFrame }: ReadonlyDesign, element: ReadonlyElement): string {
  return floatingElementId(mainFrame.element.indexOf(element));
}

/** The element that an id names, also from the id of one of its texts. */
export function elementOf(design: Design, id: string): ElementInfo | undefined {
  const holder = isElementTypeMainFrame(id) ? design.mainFrame : frameOf(design, id);
  return holder?.element[getIndexOfMainFrameElementFromID(id)] ?? undefined;
}

/** The record with the values of what an id names: a text's own, or else the element's; also a menu board's cell. */
export function getTextObjectFromId(design: Design, id: string): ElementInfo | TextInfo | undefined {
  const [, column, row] = id.match(/_Col-(\d+)_(\d+)$/) ?? [];
  if (column) return frameOf(design, id)?.table?.col[Number(column)]?.[Number(row)];
  const element = elementOf(design, id);
  const isText = element && (isTextKind(element.elementType) || !isElementTypeMainFrame(id));
  return (isText && element.textElms[Number(id.match(/-elm_\d+_(\d+)$/)?.[1])]) || element;
}

/** The record that an id names: a frame, a group, an element or a text. */
export function recordOf(design: Design, id: string): FrameInfo | Group | ElementInfo | TextInfo | undefined {
  return design.innerFrames[id] ?? design.groups[id] ?? getTextObjectFromId(design, id);
}

/** The group to which a frame or a floating element belongs. */
export const groupWith = ({ groups }: ReadonlyDesign, id: string): Unchanged<Group> | undefined =>
  Object.values(groups).find(({ elements }) => elements.includes(id));

/** The members of a group; of all else the thing itself. */
export const membersOf = ({ groups }: ReadonlyDesign, id: string): readonly string[] =>
  groups[id]?.elements ?? [id];
