import { xmlAttribute } from '../common/model/xml';
import type { LfdParsers } from './parsers';

/**
 * Ends the last paragraph of every text in a document. Texts are kept without the ends of their paragraphs; a parser
 * would tear the font element around an open one apart.
 */
export function closeParagraphs(document: string): string {
  let isOpen = false;
  return document.replace(/<\/?p\b|<\/font>/g, (tag) => {
    const closed = isOpen && tag === '</font>' ? `</p>${tag}` : tag;
    isOpen = tag === '<p';
    return closed;
  });
}

/** What the markup of a text says, and the markup in the form in which texts are kept. */
export function readTextHtml(stored: string, { parseHtml }: LfdParsers) {
  const body = parseHtml(stored.trim());
  const font = body.firstElementChild;
  const paragraphs = font ? [...font.getElementsByTagName('p')] : [];
  if (!font || !paragraphs[0]) return { TextHTML: stored, TextValue: (font ?? body).innerHTML, Textface: '' };

  const attribute = (name: string) => font.getAttribute(name) ?? '';
  const TextValue = paragraphs.map((paragraph) => paragraph.innerHTML).join('<br>');
  const align = xmlAttribute(paragraphs[0].getAttribute('align') ?? '');
  const lines = TextValue.split('<br>').map((line) => `<p align="${align}">${line}`);
  const look = { face: attribute('face'), color: attribute('color') || '#000000', size: attribute('size') };
  const attributes = Object.entries(look).map(([name, value]) => `${name}="${xmlAttribute(value)}"`);
  return {
    TextHTML: `<font ${attributes.join(' ')} >${lines.join('')}</font>`,
    TextValue,
    Textface: look.face,
  };
}
