import { getCurrentSystemTime } from '../../../base/model/times';
import type { Period } from './holidays';
import type { Timer, TimerSide } from './timers';

const separator = '>>>>';

// Whether they switch on or off is told by the name; "On" says that they are in use.
const entryOf = ({ name, days, time }: TimerSide) =>
  [name, 'On', days.join(':'), time.replace(' ', ';')].join(';');

const entriesOf = (sides: TimerSide[]) => sides.filter(({ isOn }) => isOn).map(entryOf);

const digits = (date: string) => date.replace('/', '');

/** What displays are told of timers and holidays; nothing when there is nothing to tell. */
export function commandOf(timers: Timer[], holidays: Period[], now = new Date()): string | undefined {
  const entries = [
    ...entriesOf(timers.map(({ on }) => on)).map((entry) => `${entry};0x62;60`),
    ...entriesOf(timers.map(({ off }) => off)),
  ];
  if (holidays.length > 0)
    entries.push(['H', ...holidays.map(({ start, end }) => `${digits(start)}:${digits(end)}`)].join(';'));
  if (entries.length === 0) return undefined;
  return [`SysTime;${getCurrentSystemTime(now)}`, ...entries].join(separator);
}
