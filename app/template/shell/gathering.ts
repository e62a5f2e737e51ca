import { Category, GALLERY_STEP1, LANDSCAPE, PORTRAIT } from '../../../base/model/constants';
import type { Point } from '../../../base/model/geometry';
import { mediaChoiceFor } from '../../../base/model/mediaChoices';
import { JVX_MODEL } from '../../../base/model/playerTypes';
import { fillPlaceholder, text } from '../../../base/model/texts';
import { openGallery } from '../../common/gallery';
import { getActivePlayerType } from '../../common/playerType';
import type { GalleryItem } from '../../common/plugins/uiHandler';
import { showToast } from '../../common/toast';
import { askToGoOn } from '../../common/widgets/questions';
import { type EditorScreen, sourceCount } from './editorScreen';
import { updateOrientation } from './orientation';

/** A medium of the first step. */
export interface Gathered {
  item: GalleryItem;
  /** where the user has put its middle, as parts of the drop area */
  at?: Point;
  /** its slot there, once others have left theirs */
  slot?: number;
}

export const isPicture = ({ item }: Gathered) => item.fileType === 'image';

/** Has the user choose what the design is to show; what was chosen before is ticked. */
export function chooseMedia(screen: EditorScreen): void {
  const { editor } = screen;
  const report = (event: unknown) => {
    if (!Array.isArray(event)) return;
    const places = new Map(screen.gathered.map(({ item, at }) => [item.uniqueId, at]));
    screen.gathered = (event as GalleryItem[]).map((item) => {
      const at = places.get(item.uniqueId);
      return { item, ...(at && { at }) };
    });
    editor.draw();
  };
  openGallery({
    step: GALLERY_STEP1,
    orientation: screen.layouts.orientation,
    sources: sourceCount(screen),
    selected: screen.gathered.map(({ item }) => item),
    report,
    closed: editor.draw,
  });
  editor.draw();
}

/** Has all that was gathered stay where it lies when something leaves. */
export function keepSlots(screen: EditorScreen): void {
  for (const [index, one] of screen.gathered.entries()) one.slot ??= index + sourceCount(screen);
}

/** Takes a medium out of the design to come. */
export function delDropAreaItem(screen: EditorScreen, id: string): void {
  const { gathered, editor } = screen;
  keepSlots(screen);
  const index = gathered.findLastIndex(({ item }) => item.uniqueId === id);
  if (index >= 0) gathered.splice(index, 1);
  editor.draw();
}

/** The oldest displays can't turn live TV. */
export const canBePortrait = (category: string) =>
  category !== Category.LIVETV || getActivePlayerType() !== JVX_MODEL;

function askToKeep(most: number, keep: () => void): void {
  askToGoOn(fillPlaceholder(text('global', 'PDX_SID_MIX_SELECT_UP_IMAGES_PROTRAIT_MODE'), 'A', most), keep);
}

/** Turns the design to come; with live TV an upright one has room for fewer pictures. */
export function switchOrientation(screen: EditorScreen): void {
  const { editor, opening, layouts, gathered } = screen;
  const { category } = opening;
  const wanted = layouts.orientation === LANDSCAPE ? PORTRAIT : LANDSCAPE;
  if (wanted === PORTRAIT && !canBePortrait(category)) {
    showToast(text('template', 'PDW_SID_VIDEOS_INPUT_NOT_SUPPORTED_MODE'));
    return;
  }
  const turn = () => {
    layouts.orientation = wanted;
    updateOrientation(wanted);
    editor.draw();
  };
  const most = mediaChoiceFor(category, wanted, editor.design.modelType)?.pictures.most ?? 0;
  if (category !== Category.LIVETV || gathered.filter(isPicture).length <= most) {
    turn();
    return;
  }
  askToKeep(most, () => {
    const kept = gathered.filter(isPicture).slice(0, most);
    screen.gathered = gathered.filter((one) => !isPicture(one) || kept.includes(one));
    turn();
  });
}
