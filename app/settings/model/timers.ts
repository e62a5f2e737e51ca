import { type TimerRecord, timerCount } from '../../../base/model/timerRecord';

/** When the displays switch on, or when they switch off. */
export interface TimerSide {
  /** names it in the database and to the displays */
  name: string;
  isOn: boolean;
  /** 1 is Sunday */
  days: number[];
  /** like "08:30 am"; empty until it is switched on for the first time */
  time: string;
}

export interface Timer {
  on: TimerSide;
  off: TimerSide;
}

const numbersIn = (days: string) => days.split(':').map(Number).filter(Boolean);

function sideOf(name: string, records: TimerRecord[]): TimerSide {
  const stored = records.find(({ TimerName, IsOn }) => TimerName === name && IsOn === 'T');
  if (!stored) return { name, isOn: false, days: [], time: '' };
  return { name, isOn: true, days: numbersIn(stored.WeekVal), time: stored.TimeVal };
}

/** The timers as they were stored. A side that is off begins anew. */
export function timersOf(records: TimerRecord[]): Timer[] {
  return Array.from({ length: timerCount }, (_, index) => ({
    on: sideOf(`OnTimer${index + 1}`, records),
    off: sideOf(`OffTimer${index + 1}`, records),
  }));
}

/** Takes over what was stored elsewhere. A side that is off keeps the days and the time that it had here. */
export function followRecords(timers: Timer[], records: TimerRecord[]): void {
  for (const side of timers.flatMap(({ on, off }) => [on, off])) {
    const stored = sideOf(side.name, records);
    Object.assign(side, stored.isOn ? stored : { isOn: false });
  }
}

/** What is stored of a side. */
export function recordOf({ name, isOn, days, time }: TimerSide): TimerRecord {
  return {
    TimerName: name,
    IsOn: isOn ? 'T' : 'F',
    TimeVal: time,
    WeekVal: days.map((day) => `${day}:`).join(''),
  };
}

/** Switches a side on; without days or a time of its own it gets the store's days, and midnight. */
export function switchOn(side: TimerSide, storeDays: number[]): void {
  side.isOn = true;
  if (side.days.length === 0) side.days = storeDays;
  side.time ||= '12:00 am';
}

/** Takes a day in or out. Without any day the side is off. */
export function toggleDay(side: TimerSide, day: number): void {
  const { days } = side;
  side.days = days.includes(day)
    ? days.filter((other) => other !== day)
    : [...days, day].sort((a, b) => a - b);
  side.isOn = side.days.length > 0;
}
