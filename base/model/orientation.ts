import { LANDSCAPE, PORTRAIT } from './constants';

type OrientationName = 'landscape' | 'portrait';

/** The code of an orientation, as schedules and the session keep it. */
export function setOrientation(orientation: OrientationName): string {
  return String(orientation === 'landscape' ? LANDSCAPE : PORTRAIT);
}

/** The orientation that a code means; nothing is chosen yet when it is empty. */
export function getTemplateOrientation(code: string): OrientationName | '' {
  return (['landscape', 'portrait'] as const).find((name) => setOrientation(name) === code) ?? '';
}
