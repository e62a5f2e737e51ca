import { readAddress } from './host';

/** Adds a font to the page. Unlike browsers, retries if the connection breaks. */
export async function addFont(family: string, address: string, style?: FontFaceDescriptors): Promise<void> {
  const file = await readAddress(address);
  const face = new FontFace(family, await file.arrayBuffer(), style);
  document.fonts.add(await face.load());
}
