import type { TextKey, TextSection } from './textKeys';
import { text } from './texts';

/** A text of the help in the screen's language, read when the help is drawn. */
export type HelpText = (isIOS: boolean) => string;

/** Left, top, width and height in percent of the screen. */
export type HelpBox = [left: number, top: number, width: number, height: number];

export function message<Section extends TextSection>(section: Section, key: TextKey<Section>): HelpText {
  return () => text(section, key);
}

/** Messages of the help's own section, one after the other. */
export function help(...keys: TextKey<'CoachMark'>[]): HelpText {
  return () => keys.map((key) => text('CoachMark', key)).join(' ');
}

/** Messages and fixed parts, joined as they stand. */
export function joined(...parts: (string | HelpText)[]): HelpText {
  return (isIOS) => parts.map((part) => (typeof part === 'string' ? part : part(isIOS))).join('');
}
