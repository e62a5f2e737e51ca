import { TEMPLATE_DEFAULT_DURATION } from '../../base/model/constants';
import { type ContentList, groupsOf } from './records/contentRecords';
import type { Video_Array } from './records/mediaRecords';
import { getDurationInSecs, timeText } from './values';

export const videosOf = (content: ContentList) => groupsOf(content).flatMap(({ Video }) => Video);

/** Returns the seconds that a design plays: those of its longest slideshow or video, or the default without any. */
export function durationOf(content: ContentList): number {
  const videos = videosOf(content);
  const photos = groupsOf(content).flatMap(({ Image }) =>
    Image.filter(({ IsMutable, OriginalPath }) => IsMutable === 'true' && OriginalPath !== ''),
  );
  const isStill =
    videos.length === 0 && photos.every(({ Duration, RepeatPeriod }) => Duration === RepeatPeriod);
  if (isStill) return TEMPLATE_DEFAULT_DURATION;
  return Math.max(5, ...[...videos, ...photos].map(({ RepeatPeriod }) => getDurationInSecs(RepeatPeriod)));
}

/** Sets the length of a video wherever a design plays it. Returns the records of these places. */
export function setVideoLength(content: ContentList, path: string, seconds: number): Video_Array[] {
  const videos = videosOf(content);
  // The videos that a frame plays in turn. The first of each frame starts at 0.
  let frame: Video_Array[] = [];
  for (const video of videos) {
    if (getDurationInSecs(video.Start) === 0) frame = [];
    if (video.OriginalPath === path) video.Duration = timeText(seconds);
    const before = frame.reduce((sum, { Duration }) => sum + getDurationInSecs(Duration), 0);
    video.Start = timeText(before);
    frame.push(video);
    for (const one of frame) one.RepeatPeriod = timeText(before + getDurationInSecs(video.Duration));
  }
  return videos.filter(({ OriginalPath }) => OriginalPath === path);
}
