import type { Point, Rect, Size } from '../../../base/model/geometry';
import { GROUP, IMAGE } from './menuItems';

/** between an element and its menu, in pixels */
const MENU_TOP_MARGIN = 9;
/** Between these, in degrees, the lower edge of a turned picture isn't where it was. */
const [secondQuadrant, thirdQuadrant] = [135, 315];

/** What the menu reads of a frame. */
export interface MenuFrame {
  element: { elementType: number; rotation: number }[];
  /** position of the element that is shown */
  activeEleIndex: number;
}

/** How far the picture in a frame is turned; -1 for what isn't a picture. */
export function turnOf({ element, activeEleIndex }: MenuFrame): number {
  const isPicture = [IMAGE, GROUP].includes(String(element[0]?.elementType));
  return isPicture ? (element[activeEleIndex]?.rotation ?? -1) : -1;
}

/** The part of a window in which menus should stand. */
export const getTamberMenuBoundingRect = ({ w, h }: Size): Rect => {
  const x = 0.0875 * w;
  return { x, y: 0.0925 * h, w: w - x, h: 0.74 * h };
};

export interface MenuPlace extends Point {
  /** The menu stands above its element, and its panels open upwards. */
  isAbove: boolean;
}

interface Placing {
  /** where the element is seen, and how large */
  element: Rect;
  /** in degrees */
  turn: number;
  menu: Size;
  area: Rect;
  /** of what the menu is centred in when it fits on neither side */
  containerWidth: number;
}

function leftOf({ element, menu, area, containerWidth }: Placing): number {
  const [end, elementEnd] = [area.x + area.w, element.x + element.w];
  if (element.x + menu.w <= end) return Math.max(element.x, area.x);
  if (elementEnd - menu.w < area.x) return area.x + (containerWidth - menu.w) / 2;
  return Math.min(elementEnd, end) - menu.w;
}

/** Below the element, or above it; pulled back from the area's edges. */
export function placeMenu(placing: Placing): MenuPlace {
  const { element, turn, menu, area } = placing;
  const isAbove = secondQuadrant < turn && turn < thirdQuadrant;
  const x = leftOf(placing);
  if (!isAbove) return { x, y: Math.max(element.y + element.h + MENU_TOP_MARGIN, area.y), isAbove };
  const above = element.y - menu.h - MENU_TOP_MARGIN;
  return { x, y: above > area.y ? above : area.y - MENU_TOP_MARGIN, isAbove };
}
