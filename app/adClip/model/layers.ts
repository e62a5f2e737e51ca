import { type ArrangeCommand, arranged } from '../../workbench/model/layerOrder';
import type { ClipScene, SceneLayer } from './records';

/** The theme's decoration counts, also where there is nothing to see of it. */
const mostLayers = 11;
/** what the user may add, as the message says */
export const mostOwnLayers = mostLayers - 1;

export const isAddLayerPossible = ({ layerOrder }: ClipScene): boolean => layerOrder.length < mostLayers;

/** Puts something on top of all that lies over a scene. Answers its place. */
export function addLayer(scene: ClipScene, layer: SceneLayer): number {
  const place = scene.layers.push(layer) - 1;
  scene.layerOrder = [...scene.layerOrder, place];
  return place;
}

/** Takes something away. Its place stays empty, so that the others keep theirs. */
export function deleteLayer(scene: ClipScene, place: number): void {
  scene.layers[place] = null;
  scene.layerOrder = scene.layerOrder.filter((other) => other !== place);
}

/** Moves something up or down, never below the theme's decoration. */
export function arrangeLayer(scene: ClipScene, place: number, command: ArrangeCommand): void {
  scene.layerOrder = arranged(scene.layerOrder, place, command, (others) => [1, others.length]);
}
