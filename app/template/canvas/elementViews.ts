import { html, nothing, type TemplateResult } from 'lit-html';
import { unsafeSVG } from 'lit-html/directives/unsafe-svg.js';
import clockIcon from 'lucide-static/icons/clock.svg?raw';
import weatherIcon from 'lucide-static/icons/cloud-sun.svg?raw';
import rssIcon from 'lucide-static/icons/rss.svg?raw';
import { widgetInfo } from '../../common/model/constants';
import { fileAddress } from '../../common/model/paths';
import { text } from '../../common/model/texts';
import { getDateTime } from '../../common/model/times';
import { HANDWRITING, STICKER, TEXT } from '../model/constants';
import type { ReadonlyDesign } from '../model/design';
import { isShape } from '../model/elementKinds';
import type { ReadonlyElement, TextInfo, Unchanged } from '../model/records';
import { getRGBColorInRGBA } from '../model/values';

/** How many pixels of the canvas one of the display takes. */
const scaleOf = ({ mainFrame, lfdSize }: ReadonlyDesign) => mainFrame.w / lfdSize.w;

const across: Record<string, string> = { left: 'flex-start', center: 'center', right: 'flex-end' };
const down: Record<string, string> = { top: 'flex-start', middle: 'center', bottom: 'flex-end' };

/** Words in the look of a text record, or the hint how to fill it. Its line breaks count, and blanks stay. */
export function wordsView(
  design: ReadonlyDesign,
  line: Unchanged<TextInfo>,
  words = line.text.trim() ? line.text : text('global', 'PDX_SID_DOUBLE_TAP_TO_EDIT'),
): TemplateResult {
  const style = [
    `font: ${line.fontItalic ? 'italic' : 'normal'} ${line.fontBold ? 700 : 400} ${line.fontSize * scaleOf(design)}px/1.2 ${JSON.stringify(line.fontFamily)}`,
    `color: ${line.fontColor}`,
    `background: ${getRGBColorInRGBA(line.bgColor, line.bgAlpha)}`,
    `align-items: ${down[line.vAlign] ?? 'center'}`,
    `justify-content: ${across[line.hAlign] ?? 'center'}`,
    `text-align: ${line.hAlign}`,
  ].join('; ');
  return html`
    <div class="words" style=${style}>
      <span style=${line.fontUnderLine ? 'text-decoration: underline' : nothing}>${words}</span>
    </div>`;
}

const picture = (address: string) =>
  html`<img class="picture" src=${fileAddress(address)} alt="" draggable="false">`;

const sign = (icon: string) => html`<div class="sign">${unsafeSVG(icon)}</div>`;

/** What a floating element shows. */
export function elementContent(
  design: ReadonlyDesign,
  element: ReadonlyElement,
): TemplateResult | typeof nothing {
  const { elementType, textElms, imageSrc } = element;
  const [line] = textElms;
  if (elementType === TEXT && line) return wordsView(design, line);
  if (elementType === STICKER || elementType === HANDWRITING) return picture(imageSrc);
  if (elementType === widgetInfo.DIGITAL_CLOCK && line) {
    const time = getDateTime(line.format, elementType, line.timeZoneOffset, line.DisplayLanguage);
    return wordsView(design, line, time);
  }
  if (elementType === widgetInfo.RSS) return sign(rssIcon);
  if (elementType >= widgetInfo.ANALOG_CLOCK_1 && elementType <= widgetInfo.ANALOG_CLOCK_5)
    return sign(clockIcon);
  if (isShape(elementType))
    return html`<div class="shape" style="background: ${element.shapeDetails?.FillColor}"></div>`;
  return elementType >= widgetInfo.WEATHER_TODAY && elementType <= widgetInfo.WEATHER_HOUR
    ? sign(weatherIcon)
    : picture(imageSrc);
}
