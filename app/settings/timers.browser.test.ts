import { expect, test } from 'vitest';
import { everythingStored } from '../common/storing';
import { savedTimers, saveTimerInfo, updateTimerFromDB } from '../data/timers';
import { recordOf, timersOf } from './model/timers';
import { newScreen } from './settingsScreen';
import { followStoredTimers, tapDay } from './timers';

const saved = (name: string) => savedTimers().find(({ TimerName }) => TimerName === name);

test('all days are stored that are tapped while the timers of another device arrive', async () => {
  const side = { name: 'OnTimer3', isOn: true, days: [2], time: '08:30 am' };
  await updateTimerFromDB(recordOf(side));
  const screen = newScreen(() => {});
  screen.timers = timersOf([]);
  Object.assign(screen.timers[2] ?? {}, { on: side });
  const returning = saveTimerInfo().then(() => followStoredTimers(screen));
  tapDay(screen, side, 3);
  await returning;
  tapDay(screen, side, 4);
  await everythingStored();
  expect(saved(side.name)?.WeekVal).toBe('2:3:4:');
});

test('the time that another device has set stays when the days are changed here', async () => {
  const side = { name: 'OffTimer3', isOn: true, days: [2], time: '11:00 pm' };
  await updateTimerFromDB({ ...recordOf(side), TimeVal: '10:00 pm' });
  tapDay(
    newScreen(() => {}),
    side,
    3,
  );
  await everythingStored();
  expect(saved(side.name)).toMatchObject({ TimeVal: '10:00 pm', WeekVal: '2:3:' });
});
