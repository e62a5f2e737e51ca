import opacityIcon from 'lucide-static/icons/blend.svg?raw';
import cropIcon from 'lucide-static/icons/crop.svg?raw';
import slidesIcon from 'lucide-static/icons/images.svg?raw';
import { text } from '../../common/model/texts';
import { type Editor, shownPicture } from '../canvas/editor';
import { UndoRedo } from '../history/codes';
import { IMAGE, VIDEO } from '../model/constants';
import { limitsOf } from '../model/limits';
import type { ElementInfo } from '../model/records';
import type { EditAction } from './editActions';

/** The picture that the selected frame shows. */
function selectedPicture(editor: Editor): ElementInfo | undefined {
  const { design, selection } = editor;
  const frame = selection.kind === 'frame' ? design.innerFrames[selection.id] : undefined;
  return frame && shownPicture(editor, frame);
}

/** What edit bars offer for frames and their pictures. */
export const frameActions: EditAction[] = [
  {
    name: 'slides',
    icon: slidesIcon,
    label: () => text('template', 'COM_SID_SLIDESHOW'),
    offer: (_editor, type) => type === IMAGE || type === VIDEO,
    strip: true,
  },
  {
    name: 'crop',
    icon: cropIcon,
    label: () => text('template', 'PDX_SID_CROP'),
    offer: (_editor, type) => type === IMAGE,
    task: UndoRedo.CROP,
  },
  {
    name: 'imageOpacity',
    icon: opacityIcon,
    label: () => text('template', 'IDS_CONTENTS_WIZARD_FILLCOLOR_OPACITY_KR_TMD'),
    offer: ({ design }, type) => type === IMAGE && limitsOf(design).drawsOverlaps,
    slider: {
      control: 'slider',
      name: 'opacity',
      label: () => text('template', 'IDS_CONTENTS_WIZARD_FILLCOLOR_OPACITY_KR_TMD'),
      code: UndoRedo.IMG_OPACITY,
      min: 0,
      max: 100,
      get: (editor) => selectedPicture(editor)?.opacity ?? 100,
      set(editor, opacity) {
        const picture = selectedPicture(editor);
        if (picture) picture.opacity = opacity;
      },
    },
  },
];
