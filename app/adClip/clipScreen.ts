import type { Font } from '../../base/model/fonts';
import type { Size } from '../../base/model/geometry';
import type { Slot, StepInfo } from '../../phone/contract/adClip';
import { logError } from '../common/logger';
import { mAdclipManager } from '../common/plugins/adclipManager';
import { showToast } from '../common/toast';
import type { Gathered } from '../workbench/dropBox';
import { noZoom, viewOf } from '../workbench/model/canvasRoom';
import { canvasPoint, type View } from '../workbench/model/canvasScale';
import type { CopySeries } from '../workbench/model/copySeries';
import { messageOf } from '../workbench/model/refusals';
import type { HeldEdit, Workbench } from '../workbench/workbench';
import type { Clip, ClipScene, SceneLayer } from './model/records';
import type { ThemeInfo } from './model/theme';

/** A clip that the engine has proposed, and what has become of it. */
export interface Proposal {
  /** of which media it is made: others ask for a new one */
  media: string;
  /** as the engine sent them */
  slots: Slot[];
  clip: Clip;
}

/** Something that takes the engine a while. */
export interface Job {
  kind: 'analysis' | 'crop' | 'making';
  /** how far it is */
  percent: number;
  /** The user has cancelled it: whatever it still answers changes nothing. */
  isCancelling: boolean;
  /** It covers the screen, and says there how far it is. */
  isCovering?: true;
}

/**
 * What the screen shows. Its parts are functions from this record to what they draw; whoever changes it asks for a new
 * drawing.
 */
export interface ClipScreen extends Workbench<ClipScreen> {
  theme: ThemeInfo;
  /** of the four steps: 2 the media, 3 the design, 4 the video; the first one is the home screen's */
  step: 2 | 3 | 4;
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
  /** the caption or sticker of the shown scene that is selected, by its place in `layers` */
  selected?: number | undefined;
  /** The phone holds a photo over the scene, which would take it. */
  isDropTarget?: boolean;
  /** the scene that would take the photo which a finger holds in the list of scenes */
  swapTarget?: number | undefined;
  /** files of the stickers, and the fonts that captions can have, once they are looked up */
  menus: { stickers: string[]; fonts: Font[] };
  /** the shown scene as it was before what is done to it now */
  former?: ClipScene | undefined;
  copies?: CopySeries;
}

export function newScreen(theme: ThemeInfo, window: Size, draw: () => void): ClipScreen {
  const screen: ClipScreen = {
    theme,
    step: 2,
    window,
    gathered: [],
    playTime: 0,
    told: { currStep: 0, nextStep: 0 },
    menus: { stickers: [], fonts: [] },
    isTileBarOpen: false,
    actions: [],
    strips: ['scenes'],
    draw,
    onCanvas(point) {
      const { proposal } = screen;
      return proposal
        ? canvasPoint(viewOfClip(screen, proposal.clip), proposal.clip.mainFrame, point)
        : point;
    },
    refuse: (refusal) => showToast(messageOf(refusal)),
    change(code, act) {
      const edit = screen.hold(code);
      act();
      edit.close();
    },
    hold: (code) => (code === CROP ? holdCut(screen) : holdScene(screen)),
    unzoom: () => undefined,
  };
  return screen;
}

/** The scene on the canvas. */
export const shownScene = ({ proposal }: ClipScreen): ClipScene | undefined =>
  proposal?.clip.scenes[proposal.clip.activeScene];

/** The shown photo is being cropped. */
export const isCropping = ({ opened }: ClipScreen): boolean => opened?.name === 'crop';

/** The caption or sticker that is selected. */
export function selectedLayer(screen: ClipScreen): SceneLayer | undefined {
  return shownScene(screen)?.layers[screen.selected ?? -1] ?? undefined;
}

/** Where the canvas stands: it makes room for what is open, so that what is selected stays in sight. */
export function viewOfClip(screen: ClipScreen, clip: Clip): View {
  const { window, opened } = screen;
  return viewOf(clip, window, noZoom, opened?.isAside ? undefined : opened, selectedLayer(screen));
}

/** The code of the one edit that counts only when the user says that it is done. */
export const CROP = 1;

/** Whatever else closes a crop takes it back. */
function holdCut(screen: ClipScreen): HeldEdit {
  const scene = shownScene(screen);
  const before = scene && { scale: scene.scale, xOffset: scene.xOffset, yOffset: scene.yOffset };
  const cancel = () => {
    if (scene) Object.assign(scene, before);
  };
  return { close: cancel, cancel };
}

/** What a finger or a slider does to the shown scene, until it is let go or taken back. */
function holdScene(screen: ClipScreen): HeldEdit {
  const { proposal } = screen;
  const scene = shownScene(screen);
  const before = scene && { ...scene, layers: scene.layers.map((layer) => layer && { ...layer }) };
  screen.former = before;
  return {
    close() {
      screen.former = undefined;
      if (proposal) proposal.clip.isEdited = true;
    },
    cancel() {
      screen.former = undefined;
      if (scene) Object.assign(scene, before);
    },
  };
}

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
