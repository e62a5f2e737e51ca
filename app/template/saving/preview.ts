import { isIOS } from '../../common/device';
import { pageFonts } from '../../common/fonts';
import { getWeatherLangSessionValue } from '../../common/language';
import { mUtilityManager } from '../../common/plugins/utilityManager';
import { resourceAddress } from '../../common/resources';
import { textPicture } from '../drawing/textPicture';
import { typedText } from '../model/additions/newTexts';
import { TEXT } from '../model/constants';
import type { Design } from '../model/design';
import type { TextInfo } from '../model/records';
import { floatingElements } from '../model/rules/counts';
import { limitsOf } from '../model/rules/limits';
import { createPreviewObj } from './model/previewRecord';
import { menuBoardLayer, textLayer } from './textLayer';

async function base64Of(picture: Blob): Promise<string> {
  const bytes = new Uint8Array(await picture.arrayBuffer());
  let text = '';
  // All at once would be more values than a function takes.
  for (let start = 0; start < bytes.length; start += 0x8000)
    text += String.fromCharCode(...bytes.subarray(start, start + 0x8000));
  return btoa(text);
}

/** The texts that stand still, of which displays get pictures. */
function stillTexts(design: Design): TextInfo[] {
  const frames = Object.values(design.innerFrames);
  const lines = [
    ...floatingElements(design).flatMap(({ elementType, textElms }) =>
      elementType === TEXT ? textElms : [],
    ),
    ...frames.flatMap(({ element, table }) => [
      ...element.flatMap(({ textElms }) => textElms),
      ...(table?.col.flat() ?? []),
    ]),
  ];
  return lines.filter(({ bTextSlide, text }) => !bTextSlide && text.trim() !== '');
}

/** A copy of the design without words that only tell how to fill a text. */
function asTyped(design: Design): Design {
  const copy = structuredClone(design);
  for (const line of copy.mainFrame.element.flatMap((element) => element?.textElms ?? []))
    line.text = typedText(line.text);
  return copy;
}

/** Shows the design full screen, as a display will play it. */
export async function showTemplatePreview(shown: Design): Promise<void> {
  const design = asTyped(shown);
  const fonts = new Map(pageFonts().map(({ family, isDownloaded }) => [family, isDownloaded]));
  const isDrawnThere = limitsOf(design).isHighEnd && !isIOS();
  const drawn = (isDrawnThere ? [] : stillTexts(design)).map(
    async (line) => [line, await base64Of(await textPicture(design, line))] as const,
  );
  const record = createPreviewObj(
    {
      design,
      isIOS: isIOS(),
      drawings: new Map(await Promise.all(drawn)),
      isDownloaded: (family) => fonts.get(family),
      weatherLocale: getWeatherLangSessionValue(),
      resourceAddress,
    },
    {
      texts: (elements) => textLayer(design, elements),
      menuBoards: (cells) => menuBoardLayer(design, cells),
      fonts: document.getElementById('allFontListStylID')?.textContent ?? '',
    },
  );
  await mUtilityManager.showPreview(JSON.stringify(record));
}
