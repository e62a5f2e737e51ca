import { html, type TemplateResult } from 'lit-html';
import { classMap } from 'lit-html/directives/class-map.js';
import { live } from 'lit-html/directives/live.js';
import leftIcon from 'lucide-static/icons/chevron-left.svg?raw';
import rightIcon from 'lucide-static/icons/chevron-right.svg?raw';
import { longDayNames } from '../../base/model/dayNames';
import { text } from '../../base/model/texts';
import { dayButtons } from '../common/widgets/dayButtons';
import { iconButton } from '../common/widgets/titleBar';
import { endsNextDay, nextDay, selectedDays, shownDayOf, shownTimes } from './model/storeHours';
import type { StoreView } from './model/storeView';

export interface HoursActions {
  toggleDay(day: number): void;
  showNextDay(step: 1 | -1): void;
  setAllDay(isOn: boolean): void;
  editTime(time: 'openTime' | 'closeTime'): void;
}

/** The hours of one day; with more than one selected, arrows lead to the others. */
function dayHours(view: StoreView, actions: HoursActions): TemplateResult {
  const { hours, editedTime } = view;
  const day = shownDayOf(hours);
  const [openTime, closeTime] = shownTimes(day);
  const names = longDayNames();
  const arrow = (step: 1 | -1, icon: string) =>
    selectedDays(hours).length > 1
      ? iconButton(icon, `${step > 0 ? '›' : '‹'} ${names[nextDay(hours, step)]}`, () =>
          actions.showNextDay(step),
        )
      : html`<span></span>`;
  const button = (time: 'openTime' | 'closeTime', name: string, shown: string, isLate = false) => html`
    <button type="button" ?disabled=${day.allDay}
      class=${classMap({ time: true, edited: editedTime === time, late: isLate })}
      @click=${() => actions.editTime(time)}>
      <span>${name}</span> <b>${shown}</b>
    </button>`;
  // Its room is kept while no day is selected: the days stay where they are when the first one is.
  return html`
    <div class="dayHours" ?inert=${selectedDays(hours).length === 0}>
      <p class="caption">${text('index', 'PDX_SID_ENTER_BUSINESS_HOURS_SELECTED_DAY')}</p>
      <div class="card hours">
        <div class="shownDay">
          ${arrow(-1, leftIcon)}
          <b aria-live="polite">${names[hours.shownDay]}</b>
          ${arrow(1, rightIcon)}
        </div>
        <label class="allDay">
          ${text('index', 'COM_IDS_STR_24_HOURS')}
          <input type="checkbox" role="switch" class="switch" .checked=${live(day.allDay)}
            @change=${({ target }: Event) => actions.setAllDay((target as HTMLInputElement).checked)}>
        </label>
        <div class="times">
          ${button('openTime', text('index', 'VC_IDC_START_TEXT'), openTime)}
          ${button('closeTime', text('index', 'COM_VC_IDC_END_TEXT'), closeTime, endsNextDay(day))}
        </div>
      </div>
    </div>`;
}

export function hoursSection(view: StoreView, actions: HoursActions): TemplateResult {
  return html`
    <p class="caption">${text('index', 'PDX_SID_SELECT_BUISNESS_DAYS')}</p>
    ${dayButtons(selectedDays(view.hours), actions.toggleDay)}
    ${dayHours(view, actions)}`;
}
