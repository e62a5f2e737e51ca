import { PORTRAIT, widgetInfo } from '../../common/model/constants';
import type { TurnedRect } from '../../common/model/geometry';
import { isHighEndModel, JVX_MODEL, ORVIX_Mk4, ORVIX_Mk5 } from '../../common/model/playerTypes';
import { BLANK_LAYOUT, EMPTY, INPUT_SOURCE, PDF, PPT, VIDEO } from './constants';
import { floatingElements, framesInOrder } from './counts';
import type { Design } from './design';
import { getFrameType, placeOf } from './elementKinds';
import { isFloatingElmAddAllowedJVX, isFloatingElmOverFrameExistJVX } from './noOverlapRules';
import { doRectsIntersect } from './polygons';
import type { ElementInfo, FrameInfo } from './records';
import { elementsOverlap, type Refusal, when } from './refusals';

const playedTypes: number[] = [VIDEO, INPUT_SOURCE, PPT, PDF, widgetInfo.WEB, widgetInfo.MEDIARSS];
const streamedTypes: number[] = [VIDEO, widgetInfo.WEB, widgetInfo.MEDIARSS];

/** Whether a display plays such content itself instead of drawing it. */
export function isVideoTypeElm(type: number): boolean {
  return playedTypes.includes(type);
}

/**
 * Whether nothing may lie over a frame with such content: the display plays it on top of everything. On a blank canvas
 * these frames stay above the others.
 */
export function checkVideoTypeAsPerModel(modelType: number, type: number): boolean {
  return isHighEndModel(modelType) ? type === INPUT_SOURCE : isVideoTypeElm(type);
}

/** Whether a floating element lies over a place that is to show content of the given type, where that can't be. */
export function isFloatingElmOverFrameExist(design: Design, place: TurnedRect, type: number): boolean {
  return (
    checkVideoTypeAsPerModel(design.modelType, type) &&
    floatingElements(design).some((element) => doRectsIntersect(placeOf(element), place))
  );
}

/** Whether a frame of a blank canvas with content of the given type overlaps another that it must not. */
export function isV_IS_DocFrameExistOverFrame(design: Design, frame: TurnedRect, type: number): boolean {
  if (design.frameLayout !== BLANK_LAYOUT) return false;
  const mayNotMeet = (other: number) =>
    isHighEndModel(design.modelType)
      ? streamedTypes.includes(type) && streamedTypes.includes(other)
      : isVideoTypeElm(other);
  return framesInOrder(design).some(
    (other) => other !== frame && mayNotMeet(getFrameType(other)) && doRectsIntersect(other, frame),
  );
}

/** Whether a floating element may stand where it does. */
export function isFloatingElmAddAllowed(design: Design, element: ElementInfo): boolean {
  if (design.modelType === JVX_MODEL) return isFloatingElmAddAllowedJVX(design, element);
  return !framesInOrder(design).some(
    (frame) =>
      checkVideoTypeAsPerModel(design.modelType, frame.element[0]?.elementType ?? EMPTY) &&
      doRectsIntersect(placeOf(element), frame),
  );
}

/** Why a frame can't take content of the given type for what lies over it. */
export function checkOverlappingElmOverFrame(
  design: Design,
  frame: FrameInfo,
  type: number,
): Refusal | undefined {
  const shown = getFrameType(frame);
  if (design.modelType === JVX_MODEL)
    return when(shown === EMPTY && isFloatingElmOverFrameExistJVX(design, frame), elementsOverlap);
  const isPlayedAnew =
    checkVideoTypeAsPerModel(design.modelType, type) && !checkVideoTypeAsPerModel(design.modelType, shown);
  return when(
    isPlayedAnew &&
      (isFloatingElmOverFrameExist(design, frame, type) ||
        isV_IS_DocFrameExistOverFrame(design, frame, type)),
    elementsOverlap,
  );
}

/** Why a frame is too tall for an input source: some displays can't turn large ones. */
export function checkInputSrcSizeLimit(design: Design, { h }: { h: number }): Refusal | undefined {
  const canTurnAll = [JVX_MODEL, ORVIX_Mk4, ORVIX_Mk5].includes(design.modelType);
  const highest = (720 * design.mainFrame.h) / design.lfdSize.h;
  return when(!canTurnAll && design.orientation === PORTRAIT && h > highest, {
    messages: ['PDX_SID_MIX_SOURCE_LARGER_NOT_SUPPORT_PORTRATI'],
  });
}

/**
 * Switches off all slideshow transitions, which displays in portrait can't play beside an input source. Answers what
 * to tell the user when there were any.
 */
export function isSSWithTransitionExists(design: Design): Refusal | undefined {
  if (design.orientation !== PORTRAIT) return undefined;
  const moving = framesInOrder(design).filter(
    ({ transitionEffect }) => transitionEffect.toLowerCase() !== 'none',
  );
  for (const frame of moving) frame.transitionEffect = 'None';
  return when(moving.length > 0, {
    messages: ['PDX_SID_INPUT_SOURCE_SLIDESHOW_NOT_SUPPORTED_PORTRAIT'],
  });
}

/** Why two frames can't exchange what they show. */
export function isFrmSwpPosbl(design: Design, one: FrameInfo, other: FrameInfo): Refusal | undefined {
  if (design.modelType === JVX_MODEL) {
    const isCovered = [one, other].some((frame) => isFloatingElmOverFrameExistJVX(design, frame));
    return when(isCovered, elementsOverlap);
  }
  const reasonOf = (content: FrameInfo, place: FrameInfo): Refusal | undefined => {
    const type = getFrameType(content);
    return (
      when(isFloatingElmOverFrameExist(design, place, type), elementsOverlap) ??
      (type === INPUT_SOURCE ? checkInputSrcSizeLimit(design, place) : undefined)
    );
  };
  return reasonOf(one, other) ?? reasonOf(other, one);
}

/** Exchanges what two frames show; the sound goes with its medium. */
export function swapFramesData(design: Design, one: FrameInfo, other: FrameInfo): Refusal | undefined {
  const refusal = isFrmSwpPosbl(design, one, other);
  if (refusal) return refusal;
  const contentOf = ({ element, activeEleIndex, transitionEffect, duration }: FrameInfo) => ({
    element,
    activeEleIndex,
    transitionEffect,
    duration,
  });
  const content = contentOf(one);
  Object.assign(one, contentOf(other));
  Object.assign(other, content);
  if (design.selAudioFrm === one.id) design.selAudioFrm = other.id;
  else if (design.selAudioFrm === other.id) design.selAudioFrm = one.id;
  design.isEdited = true;
  return undefined;
}
