import { FONT_RES_ITEMS, rootPath } from './folders';
import { fileAddress, retrieveFileName } from './paths';

/** A font that designs can use. */
export interface Font {
  /** its name everywhere: that of its file without the ending */
  family: string;
  path: string;
  /** whether it was downloaded or came with the app */
  isDownloaded: boolean;
}

/**
 * The font files of a stored list. The list of a downloaded pack begins with a comma, is "null" when the pack has
 * none, and may name other files as well.
 */
export function fontPaths(stored: string): string[] {
  return stored.split(',').filter((path) => /[^/]\.(?:ttf|otf)$/i.test(path));
}

/** The family that a font's file is named after. */
export function familyOf(path: string): string {
  const file = retrieveFileName(path);
  return file.slice(0, file.lastIndexOf('.'));
}

/** The fonts of a page, one of each name, sorted; of two with one name the app's own counts. */
export function listFonts(ownPaths: string[], downloadedPaths: string[]): Font[] {
  const fonts = new Map<string, Font>();
  const add = (path: string, isDownloaded: boolean) => {
    const family = familyOf(path);
    if (!fonts.has(family)) fonts.set(family, { family, path, isDownloaded });
  };
  for (const path of ownPaths) add(path, false);
  for (const path of downloadedPaths) add(path, true);
  return [...fonts.values()].sort((a, b) => Comparator(a.family, b.family));
}

/** Orders texts whatever their letter case. */
export function Comparator(a: string, b: string): number {
  const [first, second] = [a.toLowerCase(), b.toLowerCase()];
  return first < second ? -1 : first > second ? 1 : 0;
}

/** Where a screen finds a font's file; `root` is the place of the app's folder. */
function fontAddress(path: string, root: string): string {
  const inFolder = path.toLowerCase().indexOf(rootPath.toLowerCase());
  if (inFolder >= 0) return fileAddress(root + path.slice(inFolder));
  // On iOS the path begins with the place of the app's package, which changes with each installation.
  return fileAddress(`../../${path.slice(Math.max(path.indexOf(FONT_RES_ITEMS), 0))}`);
}

/** Families tell by their names whether they are bold or italic. */
export function styleOfFamily(family: string): { fontBold: boolean; fontItalic: boolean } {
  const name = family.toLowerCase();
  return { fontBold: name.includes('bold'), fontItalic: name.includes('italic') };
}

/** A style sheet that declares each font under its name. */
export function fontFaceRules(fonts: Font[], root: string): string {
  const rule = ({ family, path }: Font) => {
    const { fontBold, fontItalic } = styleOfFamily(family);
    const style = `${fontBold ? ' font-weight: bold;' : ''}${fontItalic ? ' font-style: italic;' : ''}`;
    return `@font-face { font-family: ${cssString(family)};${style} src: url("${fontAddress(path, root)}"); }`;
  };
  return fonts.map(rule).join('\n');
}

/** A font, its size in pixels of the display. */
export interface TextFont {
  fontSize: number;
  fontFamily: string;
  fontBold: boolean;
  fontItalic: boolean;
}

/**
 * The font as canvases and styles take it. A bold or italic family is asked for as that: letters that it lacks come from
 * other fonts, and are bold or italic then, too.
 */
export function fontStyle({ fontSize, fontFamily, fontBold, fontItalic }: TextFont): string {
  const own = styleOfFamily(fontFamily);
  const style = fontItalic || own.fontItalic ? 'italic ' : '';
  const weight = fontBold || own.fontBold ? 'bold ' : '';
  return `${style}${weight}${Math.round(fontSize)}px ${JSON.stringify(fontFamily)}`;
}

function cssString(text: string): string {
  return `"${text.replace(/["\\<\p{Control}]/gu, (mark) => `\\${mark.codePointAt(0)?.toString(16)} `)}"`;
}

/** A font's name for display. */
export function formatFontName(fontName: string): string {
  return fontName.replaceAll('_', ' ');
}
