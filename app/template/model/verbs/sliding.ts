import type { TextInfo } from '../records';
import { getSlidTypFrMarq } from '../values';

/** A sliding text begins at the edge towards which it moves, which leaves no choice in that direction. */
function alignToWay(line: TextInfo): void {
  const way = getSlidTypFrMarq(line.slideType);
  if (way === 'left' || way === 'right') line.hAlign = way;
  if (way === 'up' || way === 'down') line.vAlign = way === 'up' ? 'top' : 'bottom';
}

/** Lets a text slide, or stand. Sliding ones can't be turned. */
export function setSliding(line: TextInfo, isSliding: boolean): void {
  line.bTextSlide = isSliding;
  if (!isSliding) return;
  line.rotation = 0;
  alignToWay(line);
}

/** Sets where a sliding text moves to. */
export function setSlideWay(line: TextInfo, slideType: number): void {
  line.slideType = slideType;
  alignToWay(line);
}

/** Whether the way in which a text slides settles its alignment in a direction. */
export function isAlignmentSetAccToSlideDir(
  { bTextSlide, slideType }: TextInfo,
  direction: 'hAlign' | 'vAlign',
): boolean {
  return bTextSlide && (direction === 'hAlign' ? [1, 2] : [3, 4]).includes(slideType);
}
