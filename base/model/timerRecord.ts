/** When the displays switch on or off, as the list "Timer_INFO" holds it. */
export interface TimerRecord {
  /** "OnTimer1" to "OnTimer7", "OffTimer1" to "OffTimer7" */
  TimerName: string;
  /** "T" or "F" */
  IsOn: string;
  /** like "08:30 am" */
  TimeVal: string;
  /** Sunday is 1; each day is followed by a colon */
  WeekVal: string;
}

export const timerCount = 7;
