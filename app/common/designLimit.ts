import { text } from '../../base/model/texts';
import { isAddTemplateAllowed } from './savedTemplates';
import { showToast } from './toast';

export const showDesignLimit = () => showToast(text('global', 'PDX_SID_MIX_SAVE_UP_TEMPLATES'));

/** Calls `go`, which leads to an additional design, unless no more designs can be saved. */
export const unlessTooManyDesigns = (go: () => void) => (isAddTemplateAllowed() ? go() : showDesignLimit());
