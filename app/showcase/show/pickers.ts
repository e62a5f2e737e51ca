import type { PickerType } from '../../../base/model/wheels';
import { showToast } from '../../common/toast';
import { openTimePicker, type TimePickerOptions } from '../../common/widgets/timePicker';

const open = (type: PickerType, options: Partial<TimePickerOptions> = {}) => {
  openTimePicker({ type, onTimeSet: showToast, ...options });
};

export const states = {
  seconds: () => open(1, { rangeSec: { st: 5, ed: 61 }, time1: { sec: 5 } }),
  'minutes and seconds': () => open(2, { time2: { min: 1, sec: 30 }, closeDelay: 20 }),
  'time of day': () => open(3, { MinSecSuffix: true, closeDelay: 200 }),
  date: () => open(4, { time4: { month: 1, day: 31 }, closeDelay: 200 }),
  duration: () => open(5),
  'refresh interval': () => open(6, { MinSecSuffix: true }),
};
