import { logError } from './logger';
import { type Font, fontFaceRules, fontPaths, listFonts } from './model/fonts';
import { getLocalStorageValue } from './stores';
import { getSystemRootPath } from './systemRoot';

/** Keys under which the downloaded fonts of each language pack are kept. */
const packs = ['EnglisDownalodedFont_INFO', 'KoreanDownalodedFont_INFO', 'ChineseDownalodedFont_INFO'];

/** The fonts that designs can use here, by name. */
export function pageFonts(): Font[] {
  const downloaded = packs.flatMap((pack) => fontPaths(getLocalStorageValue(pack)));
  return listFonts(fontPaths(getLocalStorageValue('fontList')), downloaded);
}

/** Declares the fonts to the page; the preview takes the text of this style element over. */
export function addFontListOnPage(): Font[] {
  const fonts = pageFonts();
  const style = document.createElement('style');
  style.id = 'allFontListStylID';
  style.textContent = fontFaceRules(fonts, getSystemRootPath());
  document.getElementById(style.id)?.remove();
  document.head.append(style);
  return fonts;
}

/** Loads fonts, but keeps nobody waiting for longer than the given time. */
async function loadWithin(milliseconds: number, families: string[]): Promise<void> {
  const loads = families.map((family) =>
    document.fonts
      .load(`10px ${JSON.stringify(family)}`)
      .catch((error: Error) => logError(`${family}: ${error.message}`, 'loadWithin')),
  );
  let timer: ReturnType<typeof setTimeout> | undefined;
  const limit = new Promise((resolve) => {
    timer = setTimeout(resolve, milliseconds);
  });
  await Promise.race([Promise.all(loads), limit]);
  clearTimeout(timer);
}

/** Ends when a font can be measured and drawn, after about 2 s at the latest. */
export function isFontLoadedInMemory(fontName: string): Promise<void> {
  return loadWithin(2050, [fontName]);
}

/** Ends when all fonts of a list can be measured and drawn, after about 5 s at the latest. */
export function checkFontLoadForList(fontList: string[]): Promise<void> {
  return loadWithin(5100, fontList);
}
