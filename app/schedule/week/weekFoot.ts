import type { TemplateResult } from 'lit-html';
import type { ScheduleScreen } from '../scheduleScreen';

/**
 * The buttons for the bar at the bottom of the screen: Copy and Delete while a bar is selected, Cancel while a copy waits.
 * Undefined when the place is free for the button that opens the panel.
 */
export function weekFoot(_screen: ScheduleScreen): TemplateResult | undefined {
  return undefined;
}
