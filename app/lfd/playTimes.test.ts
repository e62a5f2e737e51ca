import { expect, test } from 'vitest';
import { durationOf, setVideoLength } from './playTimes';
import type { Group_Array } from './records/contentRecords';
import { recordWith, testContent } from './testContent';
import { timeText } from './values';

const video = (name: string, start: number, seconds: number, total: number) =>
  recordWith('Video', {
    OriginalPath: `/media/${name}.mp4`,
    Start: timeText(start),
    Duration: timeText(seconds),
    RepeatPeriod: timeText(total),
  });

const photo = (seconds: number, total: number) =>
  recordWith('Image', {
    ...{ IsMutable: 'true', OriginalPath: '/media/bread.jpg' },
    ...{ Duration: timeText(seconds), RepeatPeriod: timeText(total) },
  });

test('a video with another length moves those that its frame plays afterwards, and no others', () => {
  const content = testContent(
    ...[video('sale', 0, 10, 35), video('tea', 10, 20, 35), video('sale', 30, 5, 35)],
    video('tea', 0, 20, 20),
  );
  expect(setVideoLength(content, '/media/sale.mp4', 60)).toHaveLength(2);
  const times = content.Page[1]?.Group.map(({ Video: [one] }) => [
    one?.Start,
    one?.Duration,
    one?.RepeatPeriod,
  ]);
  expect(times).toEqual([
    ['00:00:00.00', '00:01:00.00', '00:02:20.00'],
    ['00:01:00.00', '00:00:20.00', '00:02:20.00'],
    ['00:01:20.00', '00:01:00.00', '00:02:20.00'],
    ['00:00:00.00', '00:00:20.00', '00:00:20.00'],
  ]);
});

test.each<[string, Group_Array[], number]>([
  ['a photo and decorations', [photo(5, 5), recordWith('Image'), recordWith('Text')], 600],
  ['a slideshow beside a shorter video', [photo(5, 15), photo(5, 15), video('tea', 0, 12, 12)], 15],
  ['a video of two seconds', [video('tea', 0, 2, 2)], 5],
])('a design with %s plays for as long as its longest part', (_what, records, seconds) => {
  expect(durationOf(testContent(...records))).toBe(seconds);
});
