import { GALLERY_STEP1, GALLERY_STEP2 } from './constants';

interface StepFacts {
  /** picture of the step: `resource/img/coach_mark/coachmark_bg_NN.png` */
  number: number;
  /** step at which the phone's gallery opens again when the help closes */
  galleryStep: number;
}

/** Situations that the help explains: `QS_` in Quick Start, `CD_` in custom design, `AD_` on the ad clip screen. */
export const helpSteps = {
  /** content selection */
  QS_STEP1: { number: 1, galleryStep: GALLERY_STEP1 },
  /** editing; model type 1: `QS_STEP14` */
  QS_STEP2: { number: 2, galleryStep: GALLERY_STEP2 },
  /** content browser bar shown */
  QS_STEP3: { number: 3, galleryStep: GALLERY_STEP2 },
  /** element options shown; model type 1: `QS_STEP15` */
  QS_STEP4: { number: 4, galleryStep: GALLERY_STEP2 },
  /** week view */
  QS_STEP5: { number: 5, galleryStep: GALLERY_STEP1 },
  /** a time bar selected */
  QS_STEP6: { number: 6, galleryStep: GALLERY_STEP1 },
  /** template and playlist panel open */
  QS_STEP7: { number: 7, galleryStep: GALLERY_STEP1 },
  /** sending */
  QS_STEP8: { number: 8, galleryStep: GALLERY_STEP1 },
  /** editing; model type 1: `CD_STEP16` */
  CD_STEP9: { number: 9, galleryStep: GALLERY_STEP2 },
  /** content browser bar shown */
  CD_STEP10: { number: 10, galleryStep: GALLERY_STEP2 },
  /** element options shown; model type 1: `CD_STEP17` */
  CD_STEP11: { number: 11, galleryStep: GALLERY_STEP2 },
  /** week view */
  CD_STEP12: { number: 12, galleryStep: GALLERY_STEP1 },
  /** sending */
  CD_STEP13: { number: 13, galleryStep: GALLERY_STEP1 },
  QS_STEP14: { number: 14, galleryStep: GALLERY_STEP2 },
  QS_STEP15: { number: 15, galleryStep: GALLERY_STEP2 },
  CD_STEP16: { number: 16, galleryStep: GALLERY_STEP2 },
  CD_STEP17: { number: 17, galleryStep: GALLERY_STEP2 },
  /** content selection */
  AD_STEP2: { number: 18, galleryStep: GALLERY_STEP1 },
  /** editing */
  AD_STEP3_1: { number: 19, galleryStep: GALLERY_STEP2 },
  /** list of all screens open */
  AD_STEP3_2: { number: 20, galleryStep: GALLERY_STEP2 },
  /** content browser bar shown */
  AD_STEP3_3: { number: 21, galleryStep: GALLERY_STEP2 },
  /** before the clip is made */
  AD_STEP4_1: { number: 22, galleryStep: GALLERY_STEP1 },
  /** the clip is made */
  AD_STEP4_2: { number: 23, galleryStep: GALLERY_STEP1 },
} satisfies Record<string, StepFacts>;

export type HelpStep = keyof typeof helpSteps;
