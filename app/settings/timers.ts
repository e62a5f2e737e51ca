import { businessDaysOf, weekDays_DB } from '../../base/model/businessDays';
import { wheelTime } from '../../base/model/wheels';
import { getActiveStoreInfo } from '../common/activeStore';
import { showFailure } from '../common/toast';
import { openTimePicker } from '../common/widgets/timePicker';
import { savedTimers, saveTimerInfo, updateTimerFromDB, updateTimerOffFromDB } from '../data/timers';
import { followRecords, recordOf, switchOn, type TimerSide, toggleDay } from './model/timers';
import type { SettingsScreen } from './settingsScreen';

/** Each change is stored at once. */
function changed(screen: SettingsScreen, side: TimerSide): void {
  screen.draw();
  const storing = side.isOn ? updateTimerFromDB(recordOf(side)) : updateTimerOffFromDB(side.name);
  storing.catch((error: Error) => showFailure(error, 'updateTimerDB'));
}

/** Takes over what another browser has stored since the screen was opened. */
export async function followTimers({ timers }: SettingsScreen): Promise<void> {
  await saveTimerInfo();
  followRecords(timers, savedTimers());
}

/** Looks whether there is something that displays could be told. */
export function enableApplynow(screen: SettingsScreen): void {
  const { timers, holidays } = screen;
  screen.canApply = timers.some(({ on, off }) => on.isOn || off.isOn) || (holidays?.all.length ?? 0) > 0;
}

export function switchSide(screen: SettingsScreen, side: TimerSide): void {
  const store = getActiveStoreInfo();
  if (side.isOn) side.isOn = false;
  else if (store)
    switchOn(
      side,
      businessDaysOf(store).map(({ day }) => weekDays_DB.indexOf(day) + 1),
    );
  enableApplynow(screen);
  changed(screen, side);
}

export function tapDay(screen: SettingsScreen, side: TimerSide, day: number): void {
  toggleDay(side, day);
  changed(screen, side);
}

/** Lets the user turn to a time; each stop of a wheel counts. */
export function pickTime(screen: SettingsScreen, side: TimerSide): void {
  openTimePicker({
    type: 3,
    time3: wheelTime(side.time),
    closeDelay: 200,
    onTimeSet(time) {
      side.time = time;
      changed(screen, side);
    },
  });
}
