import type { MusicItem } from '../chosenMedium';
import { INPUT_SOURCE, MAIN_FRAME_ID, VIDEO } from '../constants';
import type { Design, ReadonlyDesign } from '../design';
import { getFrameType } from '../elementKinds';
import type { ReadonlyElement, ReadonlyFrame } from '../records';

const hasSound = (frame: ReadonlyFrame) => [VIDEO, INPUT_SOURCE].some((type) => type === getFrameType(frame));

/** Something that a design could play. */
export interface Sound {
  /** the frame that it belongs to; the canvas for the background music */
  id: string;
  name: string;
  /** what the frame shows */
  element?: ReadonlyElement | undefined;
}

/** All that a design could play; it plays one of them. */
export function soundsOf({ audioPath, audioFileName, innerFrames }: ReadonlyDesign): Sound[] {
  const music = audioPath ? [{ id: MAIN_FRAME_ID, name: audioFileName }] : [];
  const frames = Object.values(innerFrames).filter(hasSound);
  return [
    ...music,
    ...frames.map(({ id, element: [element] }) => ({ id, name: element?.fileName ?? '', element })),
  ];
}

/** The frame whose sound plays when the present one falls silent: the background music, or else a video or source. */
export function getOtherAudiofrms(design: ReadonlyDesign): string {
  if (design.audioFileName) return MAIN_FRAME_ID;
  return Object.values(design.innerFrames).find(hasSound)?.id ?? '';
}

/** Lets another sound play when the one that the user chose is gone. */
export function keepSound(design: Design): void {
  const { selAudioFrm, innerFrames, audioPath } = design;
  if (!selAudioFrm) return;
  const frame = innerFrames[selAudioFrm];
  const isThere = selAudioFrm === MAIN_FRAME_ID ? audioPath !== '' : frame !== undefined && hasSound(frame);
  if (!isThere) design.selAudioFrm = getOtherAudiofrms(design);
}

/** Makes a sound file the background music, which plays unless another sound was chosen. */
export function setMusic(design: Design, { orgImgPath, fileName }: MusicItem): void {
  design.audioPath = String(orgImgPath);
  design.audioFileName = fileName;
  design.selAudioFrm ||= MAIN_FRAME_ID;
}

export function removeMusic(design: Design): void {
  design.audioPath = '';
  design.audioFileName = '';
  keepSound(design);
}
