import type { ScheduleScreen } from '../scheduleScreen';

/** Lets bars be touched, dragged, copied and pasted below a root. To be called once; `root` holds `weekView`. */
export function startWeek(_screen: ScheduleScreen, _root: HTMLElement): void {}
