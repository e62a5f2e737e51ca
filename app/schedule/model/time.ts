import { minutesOf, type WeekDay, weekDays_DB } from '../../../base/model/businessDays';
import { getParseIntInDec } from '../../../base/model/numbers';

/*
 * Times of day are texts like "08:00"; "24:00" is the end of a day, and what runs into the next one goes beyond. Some
 * hold seconds as well.
 */

const secondsOfDay = 86400;

const twoDigits = (number: number) => String(number).padStart(2, '0');

/** Hours, minutes and seconds; a missing one is 0. */
function partsOf(time: string): [hours: number, minutes: number, seconds: number] {
  const [hours = 0, minutes = 0, seconds = 0] = time.split(':').map((part) => getParseIntInDec(part) || 0);
  return [hours, minutes, seconds];
}

/** The sum of two times. It isn't wrapped at midnight: 22:00 and 4 hours are "26:00:0". */
export function addtime(start: string, end: string): string {
  const [hours, minutes, seconds] = partsOf(start);
  const [addedHours, addedMinutes, addedSeconds] = partsOf(end);
  const isFullHour = minutes + addedMinutes >= 60;
  const hour = hours + addedHours + (isFullHour ? 1 : 0);
  const minute = minutes + addedMinutes - (isFullHour ? 60 : 0);
  return `${twoDigits(hour)}:${twoDigits(minute)}:${seconds + addedSeconds}`;
}

/**
 * No screen uses this: bars are moved by minutes (`minuteToTime`). When something ends that begins at a time and lasts
 * some seconds: a whole day, or less than one.
 */
export function setScheduleTime(start: string, duration: number): string {
  const hours = duration === secondsOfDay ? 24 : Math.floor(duration / 3600) % 24;
  return addtime(start, `${hours}:${Math.floor(duration / 60) % 60}:${duration % 60}`);
}

/** Seconds since midnight; the end of a day is 86400. */
export function getDurationInSeconds(time: string): number {
  const [hours, minutes, seconds] = partsOf(time);
  return hours === 24 ? secondsOfDay : (hours * 3600 + minutes * 60 + seconds) % secondsOfDay;
}

/** The seconds between two times of one day. */
export function secondsBetween(start: string, end: string): number {
  return Math.abs(getDurationInSeconds(end) - getDurationInSeconds(start));
}

/**
 * No screen uses this: `secondsBetween` is what bars are measured with. The time between two others; only means
 * something when the end isn't before the start.
 */
export function getDuration(start: string, end: string): string {
  const [startHours, startMinutes] = partsOf(start);
  const [endHours, endMinutes] = partsOf(end);
  const length = (endHours - startHours) * 60 + endMinutes - startMinutes;
  const hours = Math.floor(length / 60);
  return `${hours <= 9 ? '0' : ''}${hours}:${twoDigits(length - hours * 60)}`;
}

/** Minutes since midnight as a schedule's time; the end of a day is "24:00". */
export function minuteToTime(minutes: number): string {
  return `${twoDigits(Math.floor(minutes / 60))}:${twoDigits(minutes % 60)}`;
}

/** A store's opening time ("08:00 pm") as a schedule's ("20:00"). */
export function Converttimeformat(time: string): string {
  return minuteToTime(minutesOf(time));
}

/** The same for its closing time: at midnight it closes at the end of the day. */
export function ConvertEndtimeformat(time: string): string {
  return minuteToTime(minutesOf(time) || 24 * 60);
}

export function getNextDay(day: WeekDay): WeekDay {
  return weekDays_DB[(weekDays_DB.indexOf(day) + 1) % 7] as WeekDay;
}

export function getPrevDay(day: WeekDay): WeekDay {
  return weekDays_DB.at(weekDays_DB.indexOf(day) - 1) as WeekDay;
}
