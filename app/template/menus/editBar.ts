import { html, nothing, type TemplateResult } from 'lit-html';
import { barItem } from '../../common/widgets/barItem';
import { cropTask } from '../../workbench/crop';
import { isAloneOnScreen, openAction, toggle } from '../../workbench/openPanels';
import { panelOf, sliderTask } from '../../workbench/panels';
import { editActions, selectedType } from '../actions/editActions';
import type { SliderRow } from '../actions/rows';
import { cropOf, type Editor } from '../canvas/editor';
import { EMPTY } from '../model/constants';
import { slidesStrip } from './slides';

/** The slider that has the screen for itself now. */
function openSlider(editor: Editor): SliderRow | undefined {
  const row = openAction(editor)?.rows?.find(({ name }) => name === editor.opened?.row);
  return isAloneOnScreen(row) ? row : undefined;
}

/** The task that has the screen for itself now. */
export function openTask(editor: Editor): TemplateResult | undefined {
  const slider = openSlider(editor);
  if (slider) return sliderTask(editor, slider);
  const crop = cropOf(editor);
  return crop && cropTask(editor, crop.frame, crop.picture);
}

/** What can be done with the selected thing, and above it the panel that is open; an empty frame has nothing to offer. */
export function editBar(editor: Editor): TemplateResult | typeof nothing {
  const task = openTask(editor);
  if (task) return task;
  const type = selectedType(editor);
  if (type === undefined || type === EMPTY) return nothing;
  const offered = editActions.flatMap((action) => {
    const offer = action.offer(editor, type);
    return offer ? [{ action, look: offer === 'disabled' ? 'icon-disabled' : '' }] : [];
  });
  const open = offered.find(({ action }) => action === openAction(editor))?.action;
  return html`
    ${open?.strip ? slidesStrip(editor) : open ? panelOf(editor, open) : nothing}
    <nav class="bottomBar editBar">
      ${offered.map(({ action, look }) =>
        barItem(
          action.icon,
          action.label(),
          () => (action.act ? action.act(editor) : toggle(editor, action.name)),
          { id: action.name, look: action === open ? 'selected' : look },
        ),
      )}
    </nav>`;
}
