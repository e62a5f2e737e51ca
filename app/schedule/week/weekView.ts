import { html, type TemplateResult } from 'lit-html';
import type { ScheduleScreen } from '../scheduleScreen';

/** The week: names of the days, time scale, and a column of bars for each day. It fills the room that it gets. */
export function weekView(_screen: ScheduleScreen): TemplateResult {
  return html``;
}
