import { html, nothing, type TemplateResult } from 'lit-html';
import type { Editor } from '../canvas/editor';
import { backgroundMenu } from './backgroundMenu';
import { fontMenu } from './fontMenu';
import { sourceMenu } from './sourceMenu';
import { stickerMenu } from './stickerMenu';
import { widgetMenu } from './widgetMenu';
import '../../common/widgets/sheet.css';
import './menus.css';
import './tiles.css';

/** What the menus hold that open from the tile bar, by their names. */
const menus: Record<string, { id: string; view(editor: Editor): TemplateResult }> = {
  text: { id: 'TemplateMainMenuId', view: fontMenu },
  stickers: { id: 'stickerContainer', view: stickerMenu },
  source: { id: 'inpSrcContainer2', view: sourceMenu },
  widgets: { id: 'widgetContainer', view: widgetMenu },
  background: { id: 'backgroundMenuId', view: backgroundMenu },
};

/** The menu of tiles that is open. */
export function contentMenu(editor: Editor): TemplateResult | typeof nothing {
  const { opened } = editor;
  const menu = menus[opened?.name ?? ''];
  return menu
    ? html`<section id=${menu.id} class="sheet menu ${opened?.isAside ? 'aside' : ''}">${menu.view(editor)}</section>`
    : nothing;
}
