import { expect, test } from 'vitest';
import { cdataSection, parseXmlRoot, xmlAttribute, xmlText } from './xml';

const parse = (text: string) => new DOMParser().parseFromString(text, 'text/xml');

test('texts come back as they were, wherever they stand', () => {
  const text = 'A & B </Name> Wipe ]]> "สวัสดี"\t안녕\n🎉 &amp;';
  const root = parseXmlRoot(
    `<a b="${xmlAttribute(`${text}\r`)}"><c>${xmlText(`${text}\r`)}</c><c>${cdataSection(text)}</c></a>`,
    parse,
  );
  expect(root.getAttribute('b')).toBe(`${text}\r`);
  expect([...root.getElementsByTagName('c')].map((child) => child.textContent)).toEqual([`${text}\r`, text]);
});

const bomb = `<!DOCTYPE a [<!ENTITY e0 "lol">${Array.from(
  { length: 40 },
  (_, depth) => `<!ENTITY e${depth + 1} "&e${depth};&e${depth};&e${depth};">`,
).join('')}]><a>&e40;</a>`;

test.each([
  ['', 'is empty'],
  [' \n', 'is empty'],
  ['<a><b>cut o', 'isn’t well-formed'],
  ['<a></a><a></a>', 'isn’t well-formed'],
  ['no XML', 'isn’t well-formed'],
  [`<?xml version="1.0"?><!-- <a> -->\n${bomb}`, 'document type'],
])('the bad document %j is an error', (text, message) => {
  expect(() => parseXmlRoot(text, parse)).toThrow(message);
});

test('only a declared document type is refused, not a text about one', () => {
  const text = `<!--a--><?b c?><a>${cdataSection('<!DOCTYPE html>')}</a>`;
  expect(parseXmlRoot(text, parse).textContent).toBe('<!DOCTYPE html>');
});
