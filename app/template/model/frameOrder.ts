import { BLANK_LAYOUT } from './constants';
import type { Design } from './design';
import { getFrameType } from './elementKinds';
import type { ArrangeCommand } from './elementOrder';
import { getIndexOfInnerFrameFromID } from './ids';
import { checkVideoTypeAsPerModel } from './overlapRules';

/** On a blank canvas, lifts the frames that a display plays on top of everything above the others. */
export function reorderZIndexBlkFrames(design: Design): void {
  if (design.frameLayout !== BLANK_LAYOUT) return;
  const isOnTop = (number: number) => {
    const frame = design.innerFrames[`tplFrameId_${number}`];
    return frame !== undefined && checkVideoTypeAsPerModel(design, getFrameType(frame));
  };
  const order = design.innerFrameZOrderArr;
  design.innerFrameZOrderArr = [
    ...order.filter((number) => !isOnTop(number)),
    ...order.filter((number) => isOnTop(number)),
  ];
}

/** Moves a frame of a blank canvas up or down, as far as its content allows; answers whether the order changed. */
export function arrangeFrame(design: Design, frameId: string, command: ArrangeCommand): boolean {
  const before = design.innerFrameZOrderArr;
  const number = getIndexOfInnerFrameFromID(frameId);
  const place = before.indexOf(number);
  if (place < 0) return false;
  const top = before.length - 1;
  const targets = {
    'send-back': 0,
    'send-backward': Math.max(place - 1, 0),
    'bring-forward': Math.min(place + 1, top),
    'bring-front': top,
  };
  const others = before.filter((other) => other !== number);
  others.splice(targets[command], 0, number);
  design.innerFrameZOrderArr = others;
  reorderZIndexBlkFrames(design);
  return design.innerFrameZOrderArr.some((other, index) => other !== before[index]);
}
