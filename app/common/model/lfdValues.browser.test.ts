import { expect, test } from 'vitest';
import { getCdataKeyFrameValue, getCdataValue } from './lfdValues';

const lfd = `<Content>
  <Name><KeyFrame><![CDATA[a < b]]></KeyFrame></Name>
  <Width><KeyFrame>1920</KeyFrame></Width>
  <Width><KeyFrame><![CDATA[1080]]></KeyFrame></Width>
  <Empty><KeyFrame><![CDATA[]]></KeyFrame></Empty>
  <Code><![CDATA[go("Page 3")]]></Code>
</Content>`;

test.each([
  ['Name', 'a < b'],
  ['Width', '19201080'],
  ['Empty', ''],
  ['Missing', ''],
])('the value of %s is "%s"', (name, expected) => {
  const parsed = new DOMParser().parseFromString(lfd, 'text/xml');
  expect(getCdataKeyFrameValue(parsed.getElementsByTagName(name))).toBe(expected);
});

test('a CDATA section that was read as a comment keeps its value', () => {
  const page = new DOMParser().parseFromString(lfd, 'text/html');
  expect(getCdataKeyFrameValue(page.getElementsByTagName('Empty'))).toBe('');
  expect(getCdataKeyFrameValue(page.getElementsByTagName('Name'))).toBe('a < b');
});

test('the content of a script keeps its markup', () => {
  const [code] = new DOMParser().parseFromString(lfd, 'text/xml').getElementsByTagName('Code');
  expect(getCdataValue(code as Element)).toBe('<![CDATA[go("Page 3")]]>');
  expect(getCdataValue('<!--[CDATA[go("Page 3")]]-->')).toBe('go("Page 3")');
});
