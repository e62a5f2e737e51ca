import { html, nothing, type TemplateResult } from 'lit-html';
import { classMap } from 'lit-html/directives/class-map.js';
import { unsafeSVG } from 'lit-html/directives/unsafe-svg.js';
import openIcon from 'lucide-static/icons/chevron-down.svg?raw';
import clearIcon from 'lucide-static/icons/circle-x.svg?raw';
import { text } from '../../base/model/texts';
import { iconButton } from '../common/widgets/titleBar';
import { type HoursActions, hoursSection } from './hoursSection';
import { longestStoreName } from './model/storeName';
import type { StoreView } from './model/storeView';

export interface FormActions extends HoursActions {
  /** The name has changed; what is still being composed is left as it is. */
  typeName(box: HTMLInputElement, isComposing: boolean): void;
  clearName(): void;
  leaveName(): void;
  openSection(section: StoreView['section']): void;
}

function nameSection({ typedName, warning }: StoreView, actions: FormActions): TemplateResult {
  const typed = (event: Event) =>
    actions.typeName(event.target as HTMLInputElement, (event as InputEvent).isComposing);
  const go = (event: KeyboardEvent) => {
    // An Enter that only ends a composition has another code.
    if (event.keyCode !== 13) return;
    (event.target as HTMLElement).blur();
    actions.openSection('days');
  };
  // The box keeps its text: one that is written anew while a word is composed would lose the word.
  return html`
    <div class="nameBox">
      <input id="Store_name_input_box" class="field" type="text" maxlength=${longestStoreName} autocomplete="off"
        autocapitalize="words" enterkeyhint="next" aria-describedby="storeNameWarning"
        aria-label=${text('index', 'PDX_SID_WHAT_STORE_NAME')}
        placeholder=${text('index', 'PDX_SID_ENTER_STORE_NAME')} value=${typedName}
        @focus=${typed} @input=${typed} @compositionend=${typed} @keydown=${go} @blur=${actions.leaveName}>
      ${typedName ? iconButton(clearIcon, text('QuickStart', 'IDS_BTN_DELETE'), actions.clearName) : nothing}
    </div>
    <p id="storeNameWarning" class="warning" role="status">${warning ? text('index', warning) : nothing}</p>`;
}

/** The two questions about a store; one of them is open. */
export function storeForm(view: StoreView, actions: FormActions): TemplateResult {
  const { section, typedName } = view;
  const titles = {
    name: text('index', 'PDX_SID_WHAT_STORE_NAME'),
    days: text('index', 'PDX_SID_WHEN_YOU_OPEN'),
  };
  const isLong = Object.values(titles).some((title) => title.length > 30);
  const heading = (name: StoreView['section'], isDim = false) => html`
    <h2 class=${classMap({ question: true, long: isLong, dim: isDim })}>
      <button type="button" aria-expanded=${section === name} aria-disabled=${isDim}
        @click=${() => actions.openSection(name)}>${titles[name]}${unsafeSVG(openIcon)}</button>
    </h2>`;
  return html`
    ${heading('name')}
    ${section === 'name' ? html`<div class="answer">${nameSection(view, actions)}</div>` : nothing}
    ${heading('days', !typedName)}
    ${section === 'days' ? html`<div class="answer">${hoursSection(view, actions)}</div>` : nothing}`;
}
