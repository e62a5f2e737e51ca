import type { Slot } from '../../../phone/contract/adClip';
import { TEXT } from '../../workbench/model/constants';
import { hasPhoto, showAsIn } from './photos';
import { type Clip, type ClipScene, imageNameOf, type SceneLayer } from './records';
import { cropJobOf, layersOver } from './slots';

/** A clip with the engine's slots that it was read from. */
interface Proposed {
  slots: Slot[];
  clip: Clip;
}

/** The photo or video that was chosen for a scene; a card has none. */
const chosenFor = ({ thumbnailPath, arrLayer: [medium] }: Slot): string =>
  thumbnailPath || medium?.videoPath || medium?.layerSourcePath || '';

/** The captions that a scene has from its theme, as they came. */
const captionsOf = ({ arrLayer }: Slot): string => (arrLayer[2] ? JSON.stringify(arrLayer.slice(2)) : '');

const isOfTheme = ({ elmType, isOwn }: SceneLayer): boolean => elmType === TEXT && !isOwn;

/** Shows the part of the photo that was shown before, or the photo that the owner has put in its place. */
function keepPicture(clip: Clip, scene: ClipScene, former: ClipScene): void {
  const shown = () => JSON.stringify(cropJobOf(clip, scene));
  const proposed = shown();
  showAsIn(former, scene);
  if (shown() !== proposed) scene.isCropDue = true;
}

/**
 * Goes on with the design of a clip after other photos were chosen. What the owner has made of a photo stays with it:
 * its crop, and what he has laid over it. The theme's captions stay with their scenes. Both clips have one canvas.
 */
export function keepDesign({ slots, clip }: Proposed, former: Proposed): void {
  const chosen = slots.map(chosenFor);
  const chosenBefore = former.slots.map(chosenFor);
  const captionsBefore = former.slots.map(captionsOf);
  const isTakenOut = (photo: string) => chosenBefore.includes(photo) && !chosen.includes(photo);
  for (const [index, slot] of slots.entries()) {
    const scene = clip.scenes[index] as ClipScene;
    const captions = captionsOf(slot);
    const withCaptions = (captions && former.clip.scenes[captionsBefore.indexOf(captions)]) || scene;
    const withMedium = former.clip.scenes[chosenBefore.indexOf(chosenFor(slot))] ?? scene;
    if (hasPhoto(scene) && !isTakenOut(withMedium.assetsPath)) keepPicture(clip, scene, withMedium);
    const layers =
      withCaptions === withMedium
        ? layersOver(withMedium)
        : [
            ...layersOver(withCaptions).filter(isOfTheme),
            ...layersOver(withMedium).filter((layer) => !isOfTheme(layer)),
          ];
    const named = layers.map((layer, place) => ({ ...layer, textImageName: imageNameOf(index, place + 1) }));
    scene.layers = [...scene.layers.slice(0, 1), ...named];
    scene.layerOrder = [...scene.layers.keys()];
  }
}
