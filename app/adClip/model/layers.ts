import { type ArrangeCommand, arranged } from '../../workbench/model/layerOrder';
import type { ElementInfo, TextInfo } from './records';

/** The theme's decoration counts, also where there is nothing to see of it. */
const mostLayers = 11;
/** what the user may add, as the message says */
export const mostOwnLayers = mostLayers - 1;

export const isAddLayerPossible = ({ elmLyrArr }: ElementInfo): boolean => elmLyrArr.length < mostLayers;

/** Puts something on top of all that lies over a scene. Answers its place. */
export function addLayer(scene: ElementInfo, layer: TextInfo): number {
  const place = scene.textElms.push(layer) - 1;
  scene.elmLyrArr = [...scene.elmLyrArr, place];
  return place;
}

/** Takes something away. Its place stays empty, so that the others keep theirs. */
export function deleteLayer(scene: ElementInfo, place: number): void {
  scene.textElms[place] = null;
  scene.elmLyrArr = scene.elmLyrArr.filter((other) => other !== place);
}

/** Moves something up or down, never below the theme's decoration. */
export function arrangeLayer(scene: ElementInfo, place: number, command: ArrangeCommand): void {
  scene.elmLyrArr = arranged(scene.elmLyrArr, place, command, (others) => [1, others.length]);
}
