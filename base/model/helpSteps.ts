interface StepFacts {
  /** picture of the step: `resource/img/coach_mark/coachmark_bg_NN.png` */
  number: number;
}

/** Situations that the help explains: `QS_` in Quick Start, `CD_` in custom design, `AD_` on the ad clip screen. */
export const helpSteps = {
  /** content selection */
  QS_STEP1: { number: 1 },
  /** editing; model type 1: `QS_STEP14` */
  QS_STEP2: { number: 2 },
  /** content browser bar shown */
  QS_STEP3: { number: 3 },
  /** element options shown; model type 1: `QS_STEP15` */
  QS_STEP4: { number: 4 },
  /** week view */
  QS_STEP5: { number: 5 },
  /** a time bar selected */
  QS_STEP6: { number: 6 },
  /** template and playlist panel open */
  QS_STEP7: { number: 7 },
  /** sending */
  QS_STEP8: { number: 8 },
  /** editing; model type 1: `CD_STEP16` */
  CD_STEP9: { number: 9 },
  /** content browser bar shown */
  CD_STEP10: { number: 10 },
  /** element options shown; model type 1: `CD_STEP17` */
  CD_STEP11: { number: 11 },
  /** week view */
  CD_STEP12: { number: 12 },
  /** sending */
  CD_STEP13: { number: 13 },
  QS_STEP14: { number: 14 },
  QS_STEP15: { number: 15 },
  CD_STEP16: { number: 16 },
  CD_STEP17: { number: 17 },
  /** content selection */
  AD_STEP2: { number: 18 },
  /** editing */
  AD_STEP3_1: { number: 19 },
  /** list of all screens open */
  AD_STEP3_2: { number: 20 },
  /** content browser bar shown */
  AD_STEP3_3: { number: 21 },
  /** before the clip is made */
  AD_STEP4_1: { number: 22 },
  /** the clip is made */
  AD_STEP4_2: { number: 23 },
} satisfies Record<string, StepFacts>;

export type HelpStep = keyof typeof helpSteps;
