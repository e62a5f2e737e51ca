import type { TemplateResult } from 'lit-html';

/** What a widget shows. A bare string is plain text; a text of the tables that holds markup goes through `textContent`. */
export type WidgetContent = string | TemplateResult | DocumentFragment;
