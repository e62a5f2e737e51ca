import { plainQuestion } from './call';

/** what is shown of the screen: a design or a week */
type SnapshotKind = 'TemplateImage' | 'ScheduleImage';

/** The phone takes pictures from so many pixels above the page on. */
export const abovePage = 25;

/**
 * Writes a part of the screen as a picture, and a sharper one under its path with one more ".PNG". `top` counts from
 * `abovePage`.
 */
export const captureScreenShot = plainQuestion<
  [path: string, kind: SnapshotKind, left: number, top: number, width: number, height: number],
  SnapshotKind
>('Canvas2ImagePlugin', 'captureScreenShot');

/** Writes a PNG picture, given as base64 text. */
export const saveImageDataToLibrary = plainQuestion<
  [path: string, kind: 'TEXT_IMAGE', data: string],
  'TEXT_IMAGE'
>('Canvas2ImagePlugin', 'saveImageDataToLibrary');
