import { replaceLastBrOfText } from '../../base/model/markupText';
import { xmlAttribute, xmlText } from '../../base/model/xml';
import type { HtmlNode, LfdParsers } from './parsers';
import type { Text_Array } from './records/floatingRecords';
import { acrossWord, changeToRgb } from './values';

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

/** What an element says, as markup: text and line breaks. Anything else may be there to run in a page. */
function plainMarkup({ childNodes }: HtmlNode): string {
  const parts = Array.from(childNodes, (node) => {
    if (node.nodeName === 'BR') return '<br>';
    if (node.nodeName !== '#text') return plainMarkup(node);
    return xmlText(node.nodeValue ?? '').replaceAll('\u00a0', '&nbsp;');
  });
  return parts.join('');
}

/** What the markup of a text says, and the markup in the form in which texts are kept. */
export function readTextHtml(stored: string, { parseHtml }: LfdParsers) {
  const body = parseHtml(stored.trim());
  const font = body.firstElementChild;
  const paragraphs = font ? [...font.getElementsByTagName('p')] : [];
  const TextValue = paragraphs.length > 0 ? paragraphs.map(plainMarkup).join('<br>') : plainMarkup(body);
  if (!font) return { TextHTML: TextValue, TextValue, Textface: '' };

  const attribute = (name: string) => font.getAttribute(name) ?? '';
  const align = xmlAttribute(paragraphs[0]?.getAttribute('align') ?? '');
  const lines = TextValue.split('<br>').map((line) => `<p align="${align}">${line}`);
  const look = { face: attribute('face'), color: attribute('color') || '#000000', size: attribute('size') };
  const attributes = Object.entries(look).map(([name, value]) => `${name}="${xmlAttribute(value)}"`);
  return {
    TextHTML: `<font ${attributes.join(' ')} >${lines.join('')}</font>`,
    TextValue,
    Textface: look.face,
  };
}

/** The markup of a text from what it says and how it looks: a paragraph for each line, none of them ended. */
export function getTextHtml(text: Text_Array, beforeLines = ''): string {
  const { TextValue, TextHAlign, Textface, TextColor, TextFontSize } = text;
  const lines = replaceLastBrOfText(TextValue.replaceAll('&nbsp;', ' ').trim()).split('<br>');
  const start = `<p align="${acrossWord(TextHAlign)}">`;
  const font = `<font face="${xmlAttribute(Textface)}" color="${changeToRgb(TextColor)}" size="${TextFontSize}">`;
  return `${font}${lines.map((line, index) => start + (index > 0 ? beforeLines : '') + line).join('')}</font>`;
}
