import { addFontListOnPage } from '../../common/fonts';
import { helpSteps } from '../../common/model/helpSteps';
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
