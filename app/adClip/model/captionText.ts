import { xmlText } from '../../../base/model/xml';

const characters: Record<string, string> = { amp: '&', lt: '<', gt: '>', quot: '"', apos: "'", nbsp: '' };

/** The words of a caption that may hold markup: of tags only line breaks stay, other "<" are words. */
export function captionText(markup: string): string {
  return markup
    .replace(/<br\s*\/?>/gi, '\n')
    .replace(/<\/?[a-z][^<>]*>/gi, '')
    .replace(/&(\w+);/g, (reference, name: string) => characters[name.toLowerCase()] ?? reference);
}

/** The other way round, as the engine takes it. */
export const captionMarkup = (words: string): string => words.split('\n').map(xmlText).join('<br>');
