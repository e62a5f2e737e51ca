import { plainQuestion } from './call';

/** what is shown of the screen: a design or a week */
type SnapshotKind = 'TemplateImage' | 'ScheduleImage';

/**
 * Writes a part of the screen as a picture, and a sharper one under its path with one more ".PNG". `top` counts from 25
 * pixels above the page.
 */
export const captureScreenShot = plainQuestion<
  [path: string, kind: SnapshotKind, left: number, top: number, width: number, height: number],
  SnapshotKind
>('Canvas2ImagePlugin', 'captureScreenShot');

/** The same for a part of the page. */
export const capturePage = (path: string, kind: SnapshotKind, { x, y, width, height }: DOMRectReadOnly) =>
  captureScreenShot(path, kind, x, y + 25, width, height);

/** Writes a PNG picture, given as base64 text. */
export const saveImageDataToLibrary = plainQuestion<
  [path: string, kind: 'TEXT_IMAGE', data: string],
  'TEXT_IMAGE'
>('Canvas2ImagePlugin', 'saveImageDataToLibrary');
