import { html, nothing, type TemplateResult } from 'lit-html';
import { classMap } from 'lit-html/directives/class-map.js';
import { live } from 'lit-html/directives/live.js';
import { unsafeSVG } from 'lit-html/directives/unsafe-svg.js';
import checkIcon from 'lucide-static/icons/check.svg?raw';
import leftIcon from 'lucide-static/icons/chevron-left.svg?raw';
import rightIcon from 'lucide-static/icons/chevron-right.svg?raw';
import { text } from '../common/model/texts';
import { iconButton } from '../common/widgets/titleBar';
import { longDayNames, shortDayNames } from './dayNames';
import { endsNextDay, nextDay, selectedDays, shownDayOf, shownTimes } from './model/storeHours';
import type { StoreView } from './model/storeView';

export interface HoursActions {
  toggleDay(day: number): void;
  showNextDay(step: 1 | -1): void;
  setAllDay(isOn: boolean): void;
  editTime(time: 'openTime' | 'closeTime'): void;
}

/** Captions of some languages need smaller letters. */
const caption = (content: string, longest: number) => html`
  <p class=${classMap({ caption: true, long: content.length > longest })}>${content}</p>`;

function dayButtons({ hours }: StoreView, { toggleDay }: HoursActions): TemplateResult {
  const selected = selectedDays(hours);
  const names = longDayNames();
  const button = (name: string, day: number) => html`
    <button type="button" class="day" aria-label=${names[day] ?? ''} aria-pressed=${selected.includes(day)}
      @click=${() => toggleDay(day)}>
      <span>${name}</span>${unsafeSVG(checkIcon)}
    </button>`;
  return html`<div class="days">${shortDayNames().map(button)}</div>`;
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
  const row = (time: 'openTime' | 'closeTime', name: string, shown: string, isLate = false) => html`
    <button type="button" ?disabled=${day.allDay}
      class=${classMap({ timeRow: true, edited: editedTime === time, late: isLate })}
      @click=${() => actions.editTime(time)}>
      <span>${name}</span><span class="time">${shown}</span>
    </button>`;
  return html`
    ${caption(text('index', 'PDX_SID_ENTER_BUSINESS_HOURS_SELECTED_DAY'), 50)}
    <div class="hours">
      <div class="shownDay">
        ${arrow(-1, leftIcon)}
        <strong aria-live="polite">${names[hours.shownDay]}</strong>
        ${arrow(1, rightIcon)}
      </div>
      <label class="allDay">
        <span>${text('index', 'COM_IDS_STR_24_HOURS')}</span>
        <input type="checkbox" role="switch" .checked=${live(day.allDay)}
          @change=${({ target }: Event) => actions.setAllDay((target as HTMLInputElement).checked)}>
      </label>
      ${row('openTime', text('index', 'VC_IDC_START_TEXT'), openTime)}
      ${row('closeTime', text('index', 'COM_VC_IDC_END_TEXT'), closeTime, endsNextDay(day))}
    </div>`;
}

export function hoursSection(view: StoreView, actions: HoursActions): TemplateResult {
  return html`
    ${caption(text('index', 'PDX_SID_SELECT_BUISNESS_DAYS'), 30)}
    ${dayButtons(view, actions)}
    ${selectedDays(view.hours).length > 0 ? dayHours(view, actions) : nothing}`;
}
