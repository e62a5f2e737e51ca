import { html, type TemplateResult } from 'lit-html';
import { ref } from 'lit-html/directives/ref.js';
import { unsafeSVG } from 'lit-html/directives/unsafe-svg.js';
import backIcon from 'lucide-static/icons/chevron-left.svg?raw';
import openIcon from 'lucide-static/icons/chevron-right.svg?raw';
import closeIcon from 'lucide-static/icons/x.svg?raw';
import { text } from '../../common/model/texts';
import { barItem } from '../../common/widgets/barItem';
import { tamberColorPicker } from '../../common/widgets/colorPicker';
import { iconButton, titleBar } from '../../common/widgets/titleBar';
import type { EditAction } from '../actions/editActions';
import type { ColorRow, Row, SliderRow } from '../actions/rows';
import type { Editor } from '../canvas/editor';
import { closeEdit, edit, openEdit } from '../history/edits';
import { closeOpened, openRow } from './opening';

/** The ways of an action, side by side above the bar. They stay: several steps can be made in a row. */
export const waysPanel = (editor: Editor, { name, ways = [] }: EditAction): TemplateResult => html`
  <section id="${name}Panel" class="sheet options ways">
    ${ways.map((way) => barItem(way.icon, way.label(), () => way.act(editor), { id: way.name }))}
  </section>`;

const valueView = (editor: Editor, row: Row) =>
  row.control === 'color'
    ? html`<span class="swatch" style="background: ${row.get(editor)}"></span>`
    : html`<span class="value">${row.get(editor)}</span>`;

/** What can be set, each row with its value; above it the one whose colours are open. */
export function rowsPanel(editor: Editor, action: EditAction): TemplateResult {
  const { name, rows = [] } = action;
  return html`
    <section id="${name}Panel" class="sheet options">
      ${rows.map(
        (row) => html`
          <button type="button" id=${row.name} class="row" active-class="true" @click=${() => openRow(editor, row)}>
            <span class="name">${row.label()}</span>${valueView(editor, row)}${unsafeSVG(openIcon)}
          </button>`,
      )}
    </section>`;
}

/** The colour picker with its way back to the rows. */
export function colorPanel(editor: Editor, row: ColorRow): TemplateResult {
  const choose = (color: string) => {
    edit(editor, row.code, () => row.set(editor, color));
    editor.draw();
  };
  const fill = (container?: Element) => {
    if (container && !container.hasChildNodes())
      tamberColorPicker(container as HTMLElement, {
        colorHistory: row.history,
        historyCount: 9,
        onColorSelect: choose,
      });
  };
  return html`
    <section class="sheet options over">
      <header class="sheetHead">
        ${iconButton(backIcon, text('template', 'PDX_SID_BACK'), () => closeOpened(editor))}
        <h2>${row.label()}</h2>
      </header>
      <div ${ref(fill)}></div>
    </section>`;
}

/** A slider with its value. The design changes while it moves; each move is one edit. */
function sliderView(editor: Editor, row: SliderRow): TemplateResult {
  const { opened } = editor;
  const value = row.get(editor);
  const slide = ({ target }: Event) => {
    if (!opened) return;
    opened.edit ??= openEdit(editor, row.code);
    row.set(editor, (target as HTMLInputElement).valueAsNumber);
    editor.draw();
  };
  const release = () => {
    if (opened?.edit) closeEdit(editor, opened.edit);
    if (opened) opened.edit = undefined;
    editor.draw();
  };
  const filled = (100 * (value - row.min)) / (row.max - row.min);
  return html`
    <input type="range" class="slider" aria-label=${row.label()} min=${row.min} max=${row.max}
      style="--value: ${filled}%" .value=${String(value)} @input=${slide} @change=${release}>
    <output>${value}</output>`;
}

/** A slider right above the bar. */
export const sliderPanel = (editor: Editor, row: SliderRow): TemplateResult => html`
  <section id="${row.name}Panel" class="sheet options slide">${sliderView(editor, row)}</section>`;

/** A slider that has the screen for itself: its name above, its bar below. */
export function sliderTask(editor: Editor, row: SliderRow): TemplateResult {
  const close = () => closeOpened(editor);
  return html`
    ${titleBar(
      row.label(),
      iconButton(closeIcon, text('global', 'COM_SID_CANCEL'), close),
      html`<button type="button" class="barButton" active-class="true" @click=${close}>${text('index', 'COM_SID_DONE')}</button>`,
    )}
    <div class="bottomBar editBar slide">${sliderView(editor, row)}</div>`;
}
