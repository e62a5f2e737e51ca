import type { LanguageTable, TextKey, TextSection } from './textKeys';

let table: LanguageTable | undefined;

/** Makes the texts of one language the ones that the screen shows; done once, before the screen's own code runs. */
export function useLanguageTable(language: LanguageTable): void {
  table = language;
}

/** A text of the screen's language; section `global` holds the messages that every screen may show. */
export function text<Section extends TextSection>(section: Section, key: TextKey<Section>): string {
  return table?.[section][key] ?? '';
}

/** All texts of one section in the order of the table. */
export function textsOf(section: TextSection): [key: string, text: string][] {
  return Object.entries(table?.[section] ?? {});
}

/**
 * Puts a value in the place of the first `<<A>>` (or B, C) that is left. A text that names a letter twice is
 * filled in two steps.
 */
export function fillPlaceholder(template: string, letter: 'A' | 'B' | 'C', value: string | number): string {
  return template.replace(`<<${letter}>>`, () => String(value));
}
