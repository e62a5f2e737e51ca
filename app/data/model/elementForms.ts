import { getParseIntInDec } from '../../../base/model/numbers';
import {
  attributeOf,
  cdataSection,
  childrenOf,
  type XmlElement,
  xmlAttribute,
  xmlText,
} from '../../../base/model/xml';

/** A record, seen as its fields. */
type Fields = Record<string, unknown>;

type Mark =
  /** only in the app's own copy */
  | 'app'
  /** The value stands in a CDATA section. */
  | 'CDATA'
  /** a whole number; nothing stands for 0 */
  | 'number'
  /** a whole number that is written as "0" as well */
  | 'zero'
  /** with "zero": nothing stands for a number that isn't set */
  | 'optional';

/** An attribute or a plain element: its name, the record's field, and what is special about it. */
export type ValueForm = readonly [name: string, field: string, ...marks: Mark[]];

/** An element that stands for a record. Writer and reader both follow it. */
export interface ElementForm {
  name: string;
  /** the list of the record around it that holds its records */
  list: string;
  attributes?: ValueForm[];
  /** attributes that are always the same */
  fixedAttributes?: string;
  /** an attribute that counts the elements */
  counter?: string;
  /** The list may hold any number of records, not just one. */
  isMany?: boolean;
  /** what stands in it, from first to last; a text stands as it is */
  children: (string | ValueForm | ElementForm)[];
}

/** Displays expect a line break after each end tag and nowhere else. */
export function writeElement(name: string, content: string, attributes = ''): string {
  return `<${name}${attributes}>${content}</${name}>\r\n`;
}

function textOf([, field, ...marks]: ValueForm, record: Fields): string {
  const value = record[field];
  return value === 0 && !marks.includes('zero') ? '' : String(value ?? '');
}

function writeChild(child: ElementForm['children'][number], record: Fields, isForApp: boolean): string {
  if (typeof child === 'string') return child;
  if ('list' in child) {
    const records = record[child.list] as Fields[];
    return records.map((inner, index) => writeRecord(child, inner, isForApp, index)).join('');
  }
  if (child.includes('app') && !isForApp) return '';
  const text = textOf(child, record);
  return writeElement(child[0], child.includes('CDATA') ? cdataSection(text) : xmlText(text));
}

/** A record as text: for the app with all that it reads again, else for displays. */
export function writeRecord(form: ElementForm, record: Fields, isForApp: boolean, index = 0): string {
  const { attributes = [], fixedAttributes = '', counter } = form;
  const values = attributes.map((value) => ` ${value[0]}="${xmlAttribute(textOf(value, record))}"`);
  const count = counter ? ` ${counter}="${index}"` : '';
  const content = form.children.map((child) => writeChild(child, record, isForApp));
  return writeElement(form.name, content.join(''), fixedAttributes + count + values.join(''));
}

function readValue([, , ...marks]: ValueForm, text = ''): string | number | undefined {
  if (!marks.includes('number') && !marks.includes('zero')) return text;
  return getParseIntInDec(text) || (text === '' && marks.includes('optional') ? undefined : 0);
}

/** Reads a record from an element's own attributes and children. What is missing is empty. */
export function readRecord(form: ElementForm, element?: XmlElement): Fields {
  const record: Fields = {};
  const found = (name: string) => (element ? childrenOf(element, name) : []);
  for (const value of form.attributes ?? [])
    record[value[1]] = readValue(value, element && attributeOf(element, value[0]));
  for (const child of form.children) {
    if (typeof child === 'string') continue;
    if (!('list' in child)) record[child[1]] = readValue(child, found(child[0])[0]?.text);
    else if (child.isMany) record[child.list] = found(child.name).map((inner) => readRecord(child, inner));
    else record[child.list] = [readRecord(child, found(child.name)[0])];
  }
  return record;
}
