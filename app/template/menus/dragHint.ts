import { html } from 'lit-html';
import { text } from '../../../base/model/texts';

/** Stands in the heads of menus whose tiles only answer when they are held: a tap on one does nothing. */
export const dragHint = () =>
  html`<p class="hint">${text('CoachMark', 'PDX_SID_DRAG_CONTENT_ITEM_CANVAS_ADD_IMAGE_TEXT')}</p>`;
