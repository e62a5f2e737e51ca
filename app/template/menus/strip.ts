import { html, nothing, type TemplateResult } from 'lit-html';
import { styleMap } from 'lit-html/directives/style-map.js';
import { unsafeSVG } from 'lit-html/directives/unsafe-svg.js';
import binIcon from 'lucide-static/icons/trash-2.svg?raw';
import { text } from '../../../base/model/texts';
import { type Editor, selectedFrame } from '../canvas/editor';
import type { FrameInfo } from '../model/records';
import './strip.css';

/** The frame whose pictures the open strip shows; the strip of sounds belongs to none. */
export function frameOfStrip(editor: Editor): FrameInfo | undefined {
  return editor.opened?.kind === 'strip' ? selectedFrame(editor) : undefined;
}

/** By how many places a picture makes way for the one that a finger holds. */
export function shiftOf({ opened }: Editor, index: number): number {
  const sorting = opened?.sorting;
  if (!sorting || sorting.isOverBin) return 0;
  const { from, to } = sorting;
  if (index === from) return to - from;
  if (index > from && index <= to) return -1;
  return index < from && index >= to ? 1 : 0;
}

/** What a finger holds, and above the strip the bin for it. */
export function onItsWay(
  { opened }: Editor,
  contents: (TemplateResult | undefined)[],
): TemplateResult | typeof nothing {
  const sorting = opened?.sorting;
  const held = sorting && contents[sorting.from];
  if (!held) return nothing;
  const { finger, isOverBin } = sorting;
  return html`
    <div id="recycleDivID" class="bin ${isOverBin ? 'over' : ''}">
      ${unsafeSVG(binIcon)}<span>${text('template', 'PDX_SID_DRAG_ITEMS_HERE_TO_DELETE')}</span>
    </div>
    <span class="picture atFinger" style=${styleMap({ left: `${finger.x}px`, top: `${finger.y}px` })}>${held}</span>`;
}
