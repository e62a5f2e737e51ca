import { html, type TemplateResult } from 'lit-html';
import { unsafeSVG } from 'lit-html/directives/unsafe-svg.js';
import checkIcon from 'lucide-static/icons/check.svg?raw';
import { text } from '../../../base/model/texts';
import './dayButtons.css';

const short = [
  'COM_IDS_SUN',
  'COM_IDS_MON',
  'COM_IDS_TUE',
  'COM_IDS_WED',
  'COM_IDS_THU',
  'COM_IDS_FRI',
  'COM_IDS_SAT',
] as const;
const long = [
  'COM_SID_SUNDAY',
  'COM_SID_MONDAY',
  'COM_SID_TUESDAY',
  'COM_SID_WEDNESDAY',
  'COM_SID_THURSDAY',
  'COM_SID_FRIDAY',
  'COM_SID_SATURDAY',
] as const;

/** "SUN" to "SAT" in the user's language. */
export const shortDayNames = () => short.map((key) => text('index', key));

export const longDayNames = () => long.map((key) => text('index', key));

/** A button for each day of the week, by its position; those that are chosen have a tick. */
export function dayButtons(chosen: number[], toggle: (day: number) => void, isOff = false): TemplateResult {
  const names = longDayNames();
  const button = (name: string, day: number) => html`
    <button type="button" ?disabled=${isOff} aria-label="${name}, ${names[day]}" aria-pressed=${chosen.includes(day)}
      @click=${() => toggle(day)}>
      <span>${unsafeSVG(checkIcon)}${name}</span>
    </button>`;
  return html`<div class="dayButtons">${shortDayNames().map(button)}</div>`;
}
