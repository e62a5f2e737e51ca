import { html } from 'lit-html';
import { fillPlaceholder, text } from '../../../base/model/texts';
import { loaderObj, showAnimationLoader } from '../../common/widgets/busyOverlay';

const percentage = (value: number) => html`
  ${text('Adclip', 'PDX_SID_ANALYZING_DOT')}<br>
  ${fillPlaceholder(text('Adclip', 'PDX_SID_MIX_PECENT_COMPLETE'), 'A', value)}`;

export const states = {
  'without text': () => loaderObj.showLoader(),
  'with text': () => showAnimationLoader(text('Schedule', 'COM_TV_SID_SAVING')),
  percentage: () => {
    loaderObj.showLoader();
    let value = 0;
    setInterval(() => loaderObj.updateLoaderText(percentage(Math.min(100, ++value))), 200);
  },
  'in the middle quarter': () =>
    loaderObj.showLoader({
      text: text('Adclip', 'PDX_SID_CANCELING_DOT'),
      alpha: 0,
      dimRect: { x: '25%', y: '25%', w: '50%', h: '50%' },
    }),
};
