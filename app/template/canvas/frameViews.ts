import { html, type nothing, type TemplateResult } from 'lit-html';
import { unsafeSVG } from 'lit-html/directives/unsafe-svg.js';
import documentIcon from 'lucide-static/icons/file-text.svg?raw';
import webIcon from 'lucide-static/icons/globe.svg?raw';
import pictureIcon from 'lucide-static/icons/image.svg?raw';
import feedIcon from 'lucide-static/icons/rss.svg?raw';
import sourceIcon from 'lucide-static/icons/tv.svg?raw';
import { widgetInfo } from '../../common/model/constants';
import { fileAddress } from '../../common/model/paths';
import { GROUP, IMAGE, INPUT_SOURCE, PDF, PPT, VIDEO } from '../model/constants';
import type { ReadonlyDesign } from '../model/design';
import { fittedInto } from '../model/imageFit';
import type { ReadonlyElement, ReadonlyFrame, TableInfo, Unchanged } from '../model/records';
import { boxStyle } from './boxes';
import { wordsView } from './elementViews';

/** A picture, cut to its frame, turned and zoomed about its middle. */
function photoView(frame: ReadonlyFrame, photo: ReadonlyElement): TemplateResult {
  const { w, h, xOffset, yOffset, scale, rotation, opacity } = photo;
  const transform = `rotate(${rotation}deg) scale(${scale})`;
  const style = `left: ${xOffset}px; top: ${yOffset}px; width: ${w}px; height: ${h}px; transform: ${transform}; opacity: ${opacity / 100}`;
  return html`<img id="${frame.id}_Img" src=${fileAddress(photo.imageSrc)} alt="" draggable="false" style=${style}>`;
}

/** A video's first picture, whole in the middle. */
function stillView(frame: ReadonlyFrame, video: ReadonlyElement): TemplateResult {
  const style = boxStyle({ ...fittedInto(frame, video), rotation: 0 });
  return html`<img id="${frame.id}_Img" src=${fileAddress(video.imageSrc)} alt="" draggable="false" style=${style}>`;
}

/** What only the display can show: its sign and its name. */
const labelView = (id: string, icon: string, name: string | number) =>
  html`<div id=${id} class="label">${unsafeSVG(icon)}<span>${name}</span></div>`;

function contentView(frame: ReadonlyFrame, shown: ReadonlyElement): TemplateResult {
  const { elementType, fileName, OriginalPath, mediaRssInfo } = shown;
  switch (elementType) {
    case IMAGE:
    case GROUP:
      return photoView(frame, shown);
    case VIDEO:
      return stillView(frame, shown);
    case INPUT_SOURCE:
      return labelView(`${frame.id}_IPDiv`, sourceIcon, fileName);
    case PPT:
    case PDF:
      return labelView(`${frame.id}_IPDiv`, documentIcon, fileName);
    case widgetInfo.MEDIARSS:
      return labelView(`${frame.id}_webDivId`, feedIcon, mediaRssInfo?.url ?? '');
    default:
      return labelView(`${frame.id}_webDivId`, webIcon, OriginalPath);
  }
}

/** The cells of a menu board, which stand on the canvas by themselves. */
function tableView(
  design: ReadonlyDesign,
  frame: ReadonlyFrame,
  table: Unchanged<TableInfo>,
): TemplateResult[] {
  return table.col.flatMap((cells, column) =>
    cells.map((cell, row) => {
      const place = { ...cell, x: cell.x - frame.x, y: cell.y - frame.y };
      return html`<div id="${frame.id}_Col-${column}_${row}" class="cell" style=${boxStyle(place)}>${wordsView(design, cell)}</div>`;
    }),
  );
}

/** What a frame shows; of a slideshow the picture at a position. */
export function frameContent(
  design: ReadonlyDesign,
  frame: ReadonlyFrame,
  position = 0,
): TemplateResult | TemplateResult[] | typeof nothing {
  if (frame.table) return tableView(design, frame, frame.table);
  const shown = frame.element[position] ?? frame.element[0];
  return shown ? contentView(frame, shown) : html`<div class="sign">${unsafeSVG(pictureIcon)}</div>`;
}
