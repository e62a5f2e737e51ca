import type { Size } from '../../base/model/geometry';
import type { Slot, StepInfo } from '../../phone/contract/adClip';
import { logError } from '../common/logger';
import { mAdclipManager } from '../common/plugins/adclipManager';
import type { Gathered } from '../workbench/dropBox';
import type { Job } from './jobs';
import type { Clip } from './model/records';
import type { ThemeInfo } from './model/theme';

/** A clip that the engine has proposed, and what has become of it. */
export interface Proposal {
  /** of which media it is made: others ask for a new one */
  media: string;
  /** as the engine sent them */
  slots: Slot[];
  clip: Clip;
}

/**
 * What the screen shows. Its parts are functions from this record to what they draw; whoever changes it asks for a new
 * drawing.
 */
export interface ClipScreen {
  theme: ThemeInfo;
  /** of the four steps: 2 the media, 3 the design, 4 the video; the first one is the home screen's */
  step: 2 | 3 | 4;
  window: Size;
  /** the chosen photos and videos */
  gathered: Gathered[];
  /** the one that a finger holds */
  held?: string | undefined;
  /** how long the clip plays, in seconds, and what was asked last about it */
  playTime: number;
  estimate?: Promise<number>;
  proposal?: Proposal | undefined;
  /** what the engine is doing */
  job?: Job | undefined;
  /** the step of which the engine was told last */
  told: StepInfo;
  draw: () => void;
}

export const newScreen = (theme: ThemeInfo, window: Size, draw: () => void): ClipScreen => ({
  theme,
  step: 2,
  window,
  gathered: [],
  playTime: 0,
  told: { currStep: 0, nextStep: 0 },
  draw,
});

/** Tells the engine which step is left and which one entered. */
export async function callStepInfoPlugIn(
  screen: ClipScreen,
  currStep: number,
  nextStep: number,
): Promise<void> {
  screen.told = { currStep, nextStep };
  await mAdclipManager
    .adClipStepInfo(screen.told)
    .catch((error: Error) => logError(error.message, 'callStepInfoPlugIn'));
}
