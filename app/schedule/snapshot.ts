import { abovePage, captureScreenShot } from '../common/plugins/snapshots';

/** Takes a picture of the week as it is on the screen. */
export async function takeSnapshot(path: string): Promise<void> {
  const week = document.querySelector('.timelinebarAreaCls');
  if (!week) throw new Error('There is no week on the screen.');
  // The panel may still be on its way out.
  await Promise.allSettled(document.getAnimations().map((animation) => animation.finished));
  const { left, top, width, height } = week.getBoundingClientRect();
  await captureScreenShot(path, 'ScheduleImage', left, top + abovePage, width, height);
}
