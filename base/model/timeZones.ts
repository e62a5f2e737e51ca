import { convertToDblDigit } from './numbers';
import { textsOf } from './texts';

export interface TimeZone {
  /** "+05:45"; empty at zero offset */
  offsetMinute: string;
  /** "(GMT+05:45) Kathmandu", in the screen's language */
  timezone: string;
}

/** The offset in the head of a zone's name; empty for "(GMT)", nothing where no such head is. */
export function getOffsetFromGMT(gmt: string): string | undefined {
  const head = /\(([^)]*)\)/.exec(gmt)?.[1];
  return head?.includes('GMT') ? head.replace('GMT', '') : undefined;
}

/** An offset text in hours: "-03:30" gives -3.5; what is no offset gives 0. */
export function getHourMinFraction(hourmin: string | undefined): number {
  const parts = /^([+-]?)(\d+):(\d+)$/.exec(hourmin ?? '');
  if (!parts) return 0;
  const hours = Number(parts[2]) + Number(parts[3]) / 60;
  return parts[1] === '-' ? -hours : hours;
}

/** The 85 zones, from the most westerly on. Each has one offset all year. */
export function getGMTTimeZoneList(): TimeZone[] {
  return textsOf('TimeZone').map(([, timezone]) => ({
    offsetMinute: getOffsetFromGMT(timezone) ?? '',
    timezone,
  }));
}

/** The first zone with an offset such as "+05:30"; zones at zero offset can't be found by it. */
export function timeZoneName(offset: string): string | undefined {
  return getGMTTimeZoneList().find(({ offsetMinute }) => offsetMinute !== '' && offsetMinute === offset)
    ?.timezone;
}

/** The phone's own offset from UTC. A phone at UTC reads "-00:00", which no zone has. */
export function getTimeZoneOffsetHrMin(now = new Date()): string {
  const ahead = -now.getTimezoneOffset();
  const minutes = Math.abs(ahead);
  return `${ahead > 0 ? '+' : '-'}${convertToDblDigit(minutes / 60)}:${convertToDblDigit(minutes % 60)}`;
}
