import { html, type TemplateResult } from 'lit-html';
import { unsafeSVG } from 'lit-html/directives/unsafe-svg.js';
import clockIcon from 'lucide-static/icons/clock.svg?raw';
import weatherIcon from 'lucide-static/icons/cloud-sun.svg?raw';
import rssIcon from 'lucide-static/icons/rss.svg?raw';
import { widgetInfo } from '../../common/model/constants';
import { fileAddress } from '../../common/model/paths';
import { getDateTime } from '../../common/model/times';
import { HANDWRITING, STICKER, TEXT } from '../model/constants';
import type { ReadonlyDesign } from '../model/design';
import { isShape } from '../model/elementKinds';
import type { ReadonlyElement, TextInfo, Unchanged } from '../model/records';
import { textView, wordsStyle } from './textViews';

/** The time that a clock shows, in the look of its text. */
function clockView(design: ReadonlyDesign, id: string, line: Unchanged<TextInfo>): TemplateResult {
  const time = getDateTime(line.format, widgetInfo.DIGITAL_CLOCK, line.timeZoneOffset, line.DisplayLanguage);
  return html`<div id="${id}_InrElm" class="words" style=${wordsStyle(design, line)}><span>${time}</span></div>`;
}

const picture = (address: string) =>
  html`<img class="picture" src=${fileAddress(address)} alt="" draggable="false">`;

const sign = (icon: string) => html`<div class="sign">${unsafeSVG(icon)}</div>`;

/** What a floating element shows. */
export function elementContent(design: ReadonlyDesign, id: string, element: ReadonlyElement) {
  const { elementType, textElms, imageSrc } = element;
  const [line] = textElms;
  if (elementType === TEXT && line) return textView(design, id, line);
  if (elementType === STICKER || elementType === HANDWRITING) return picture(imageSrc);
  if (elementType === widgetInfo.DIGITAL_CLOCK && line) return clockView(design, id, line);
  if (elementType === widgetInfo.RSS) return sign(rssIcon);
  if (elementType >= widgetInfo.ANALOG_CLOCK_1 && elementType <= widgetInfo.ANALOG_CLOCK_5)
    return sign(clockIcon);
  if (isShape(elementType))
    return html`<div class="shape" style="background: ${element.shapeDetails?.FillColor}"></div>`;
  return elementType >= widgetInfo.WEATHER_TODAY && elementType <= widgetInfo.WEATHER_HOUR
    ? sign(weatherIcon)
    : picture(imageSrc);
}
