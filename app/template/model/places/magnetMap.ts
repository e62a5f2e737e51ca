import { type MagnetEffect, magnetsOf } from '../../../workbench/model/magnets';
import type { ReadonlyDesign } from '../design';
import { placeOf } from '../elementKinds';
import { floatingElements, framesInOrder } from '../rules/counts';

/**
 * What things snap to on a design: the canvas and all that lies on it but what the user moves. For a moved edge of a
 * fixed layout these are all frames along its line.
 */
export function loadMagnetPointMap(design: ReadonlyDesign, moved: readonly object[]): MagnetEffect {
  const things = [...framesInOrder(design), ...floatingElements(design).map(placeOf)];
  return magnetsOf(
    design.mainFrame,
    things.filter((thing) => !moved.includes(thing)),
  );
}
