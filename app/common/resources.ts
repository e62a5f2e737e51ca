import { parseXml, type XmlElement } from '../../base/model/xml';

/** The address of a file that came with the app, such as "img/logo.svg". */
export const resourceAddress = (name: string) => `${import.meta.env.BASE_URL}resource/${name}`;

async function open(name: string): Promise<Response> {
  const answer = await fetch(resourceAddress(name));
  if (!answer.ok) throw new Error(`${name}: ${answer.status}`);
  return answer;
}

/** Reads a file of data that came with the app. */
export async function readResource<Content>(name: string): Promise<Content> {
  return (await open(name)).json();
}

/** Reads an XML document that came with the app. */
export async function readXmlResource(name: string): Promise<XmlElement> {
  return parseXml(await (await open(name)).text());
}
