/** What the readers of XML documents use of an element; a page's own elements have it all. */
export interface XmlElement {
  tagName: string;
  textContent: string | null;
  innerHTML: string;
  firstElementChild: XmlElement | null;
  nextElementSibling: XmlElement | null;
  getAttribute(name: string): string | null;
  getElementsByTagName(name: string): Iterable<XmlElement>;
}

export interface XmlDocument {
  documentElement: XmlElement;
  getElementsByTagName(name: string): Iterable<XmlElement>;
}

/** In a page: `(text) => new DOMParser().parseFromString(text, 'text/xml')`. */
export type ParseXml = (text: string) => XmlDocument;

/** What XML can't hold, not even as a character reference. */
const forbidden = /[^\t\n\r\u{20}-\u{D7FF}\u{E000}-\u{FFFD}\u{10000}-\u{10FFFF}]/gu;

const references: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  '\t': '&#9;',
  '\n': '&#10;',
  '\r': '&#13;',
};

/** A text as it stands between two tags. */
export function xmlText(text: string): string {
  return text.replace(forbidden, '').replace(/[&<>\r]/g, (character) => references[character] ?? '');
}

/** A text as it stands between the quotes of an attribute. */
export function xmlAttribute(text: string): string {
  return text.replace(forbidden, '').replace(/[&<>"\t\n\r]/g, (character) => references[character] ?? '');
}

/** A text as a CDATA section; the characters that would end it are split over two. */
export function cdataSection(text: string): string {
  return `<![CDATA[${text.replace(forbidden, '').replaceAll(']]>', ']]]]><![CDATA[>')}]]>`;
}

/** Whether a document type is declared: its entities could blow up a small text to any size. */
function hasDocumentType(text: string): boolean {
  let start = 0;
  for (const [part] of text.matchAll(/\s+|<\?.*?\?>|<!--.*?-->/gsy)) start += part.length;
  return text.startsWith('<!DOCTYPE', start);
}

/** The root of an XML document; throws when the text isn't a whole one. */
export function parseXmlRoot(text: string, parse: ParseXml): XmlElement {
  if (text.trim() === '') throw new Error('The document is empty.');
  if (hasDocumentType(text)) throw new Error('The document declares a document type.');
  const parsed = parse(text);
  // A browser's parser doesn't throw: it puts its message into the document.
  const [message] = parsed.getElementsByTagName('parsererror');
  if (message) throw new Error(`The document isn’t well-formed XML: ${message.textContent}`);
  return parsed.documentElement;
}
