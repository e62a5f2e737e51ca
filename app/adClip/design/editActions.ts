import cropIcon from 'lucide-static/icons/crop.svg?raw';
import deleteIcon from 'lucide-static/icons/trash-2.svg?raw';
import { text } from '../../../base/model/texts';
import type { EditAction } from '../../workbench/rows';
import { type ClipScreen, shownScene } from '../clipScreen';
import { deselect } from './select';

/** Takes a caption or sticker away. Its place stays empty, so that the others keep theirs. */
function deleteLayer(screen: ClipScreen): void {
  const scene = shownScene(screen);
  const { selected } = screen;
  if (!scene || typeof selected !== 'number') return;
  screen.change(0, () => {
    scene.textElms[selected] = null;
    scene.elmLyrArr = scene.elmLyrArr.filter((place) => place !== selected);
  });
  deselect(screen);
}

/** All that edit bars offer, in the order of their buttons. */
export const editActions: EditAction<ClipScreen>[] = [
  // A photo has no bar: the tap on it begins this.
  {
    name: 'crop',
    icon: cropIcon,
    label: () => text('template', 'PDX_SID_CROP'),
    offer: () => false,
    task: 1,
  },
  {
    name: 'delete',
    icon: deleteIcon,
    label: () => text('QuickStart', 'IDS_BTN_DELETE'),
    offer: () => true,
    act: deleteLayer,
  },
];
