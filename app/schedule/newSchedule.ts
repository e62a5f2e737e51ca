import { getActiveStoreInfo } from '../common/activeStore';
import { logError } from '../common/logger';
import { businessDaysOf } from '../common/model/businessDays';
import { getSessionStorageValue } from '../common/stores';
import { getScheduleInfo, savedSchedules } from '../data/scheduleIndex';
import { colorList, getNewValue } from './model/colors';
import type { response } from './model/records';
import { emptySchedule, fillDefaultWeek } from './model/week';
import { createScheduleName } from './names';
import { activeDesigns } from './scheduleFiles';

/** The colour of a new schedule's first bars: one that no saved schedule has. */
export function getNewColor(): string {
  const taken = savedSchedules().map(({ colorindx }) => colorindx);
  return colorList[getNewValue(taken)] as string;
}

/** A new schedule for the screen's orientation. Its week is empty, or holds the newest design in the store's hours. */
export async function createNewSchedule(givenNames: string[], isEmpty: boolean): Promise<response> {
  // Folders tell which names are taken, even if the index can't.
  await getScheduleInfo().catch((error: Error) => logError(error.message, 'createNewSchedule'));
  const name = await createScheduleName(givenNames);
  const schedule = emptySchedule(name, getSessionStorageValue('orientationType'));
  const store = getActiveStoreInfo();
  const [newest] = activeDesigns();
  if (!isEmpty && store && newest) fillDefaultWeek(schedule, businessDaysOf(store), newest, getNewColor());
  return schedule;
}
