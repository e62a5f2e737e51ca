import { parseXml, type XmlElement } from '../../base/model/xml';

/** What the reader uses of HTML; a page's own nodes have it all. */
export interface HtmlNode {
  nodeName: string;
  nodeValue: string | null;
  childNodes: ArrayLike<HtmlNode>;
}

export interface HtmlElement extends HtmlNode {
  firstElementChild: HtmlElement | null;
  getAttribute(name: string): string | null;
  getElementsByTagName(name: string): Iterable<HtmlElement>;
}

export interface LfdParsers {
  /** The document's root; throws unless the text is a whole document. */
  parseXml(text: string): XmlElement;
  /** An element that holds the markup, read as leniently as a page is, until the next one is parsed. */
  parseHtml(markup: string): HtmlElement;
}

/** The parsers for a page, given its `document`. */
export function pageParsers(document: {
  implementation: { createHTMLDocument(): { body: HtmlElement } };
}): LfdParsers {
  // In a document that isn't shown, nothing loads and nothing runs. One serves for all texts: each takes long to make.
  const { body } = document.implementation.createHTMLDocument();
  const parseHtml = (innerHTML: string) => Object.assign(body, { innerHTML });
  return { parseXml, parseHtml };
}
