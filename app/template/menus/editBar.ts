import { html, nothing, type TemplateResult } from 'lit-html';
import { barItem } from '../../common/widgets/barItem';
import { type EditAction, editActions, selectedType } from '../actions/editActions';
import type { Editor } from '../canvas/editor';
import { EMPTY } from '../model/constants';
import { togglePanel } from './opening';
import '../../common/widgets/sheet.css';
import './menus.css';

/** The ways of an action, side by side above the bar. They stay: several steps can be made in a row. */
const waysView = (editor: Editor, { name, ways = [] }: EditAction) => html`
  <section id="${name}Panel" class="sheet options ways">
    ${ways.map((way) => barItem(way.icon, way.label(), () => way.act(editor), { id: way.name }))}
  </section>`;

/** What can be done with the selected thing, and above it the panel that is open; an empty frame has nothing to offer. */
export function editBar(editor: Editor): TemplateResult | typeof nothing {
  const type = selectedType(editor);
  if (type === undefined || type === EMPTY) return nothing;
  const offered = editActions.flatMap((action) => {
    const offer = action.offer(editor, type);
    return offer ? [{ action, look: offer === 'disabled' ? 'icon-disabled' : '' }] : [];
  });
  const open = offered.find(({ action }) => action.name === editor.opened?.name)?.action;
  return html`
    ${open ? waysView(editor, open) : nothing}
    <nav class="bottomBar editBar">
      ${offered.map(({ action, look }) =>
        barItem(
          action.icon,
          action.label(),
          () => (action.act ? action.act(editor) : togglePanel(editor, action.name)),
          { id: action.name, look: action === open ? 'selected' : look },
        ),
      )}
    </nav>`;
}
