import { helpSteps } from '../../../base/model/helpSteps';
import { addFontListOnPage } from '../../common/fonts';
import { HelpPopUp } from '../../common/widgets/help';

const steps = Object.keys(helpSteps) as (keyof typeof helpSteps)[];

export const states = Object.fromEntries(
  steps.map((step) => [
    step,
    () => {
      addFontListOnPage();
      HelpPopUp(step);
    },
  ]),
);
