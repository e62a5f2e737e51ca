import { FRAME_ID_PREFIX, MAIN_FRAME_ID } from './constants';

/*
 * Every page element of the editor is named after its record: "tplFrameId_3" is a frame, "tplFrameId_3-elm_0_2" a text
 * of its element, "tplFrameId_Main-elm_12_0" a floating element. Covers and handles add to these names.
 */

/** The id of a floating element by its position on the canvas. */
export const floatingElementId = (index: number): string => `${MAIN_FRAME_ID}-elm_${index}_0`;

/** The id of a text that belongs to an element of a frame. */
export const linkedTextId = (frameId: string, element: number, text: number): string =>
  `${frameId}-elm_${element}_${text}`;

/** The id of what a tap on a frame or on a floating element hits. */
export const frameCoverId = (frameId: string): string => `frameCover-${frameId}`;
export const elementCoverId = (elementId: string): string => `ElmCover-${elementId}`;

/** The file name of a text, sticker or handwriting that was drawn as a picture. */
export const pictureName = (elementId: string): string => `${elementId}_InrElm.png`;

export function isElementTypeMainFrame(id: string): boolean {
  return id.includes('_Main');
}

/** The position of a floating element. */
export function getIndexOfMainFrameElementFromID(id: string): number {
  return Number.parseInt(id.split('-elm_')[1] ?? '', 10);
}

/** The number of a frame, also from the id of what lies in it. */
export function getIndexOfInnerFrameFromID(id: string): number {
  return Number.parseInt(id.replace(FRAME_ID_PREFIX, ''), 10);
}

export function getElementIndexFromID(id: string): number {
  return isElementTypeMainFrame(id) ? getIndexOfMainFrameElementFromID(id) : getIndexOfInnerFrameFromID(id);
}

/**
 * No screen uses this: gestures find what a handle belongs to by `data-owner`. The id of the frame or element that a
 * resize or rotation handle belongs to.
 */
export function getElementIdFromCntrlPntId(id: string): string {
  return id.slice(0, Math.max(id.indexOf('-CP_'), 0));
}

/**
 * No screen uses this: gestures find what lies under a cover by `data-owner`. The id of the frame or element under a
 * cover.
 */
export function getElementIdFromCoverId(id: string): string {
  return id.replace('ElmCover-', '').replace('frameCover-', '');
}
