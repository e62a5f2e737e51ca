import { widgetInfo } from '../../../../base/model/constants';
import { FRAME_ID_PREFIX, GROUP, IMAGE, INPUT_SOURCE, PDF, PPT, TEXT, VIDEO } from '../constants';
import type { Design, ReadonlyDesign } from '../design';
import type { ElementInfo, FrameInfo, ReadonlyElement, ReadonlyFrame } from '../records';

/** How many frames hold what. */
export interface Counts {
  imageFrmCnt: number;
  videoFrmCnt: number;
  inptSrcFrmCount: number;
  docFrmCnt: number;
  pdfFrmCnt: number;
  webFrmCnt: number;
  mediaRssFrameCount: number;
  /** 1 with background music */
  audioCount: number;
}

const counters: Record<number, keyof Counts | undefined> = {
  [IMAGE]: 'imageFrmCnt',
  [GROUP]: 'imageFrmCnt',
  [VIDEO]: 'videoFrmCnt',
  [INPUT_SOURCE]: 'inptSrcFrmCount',
  [PPT]: 'docFrmCnt',
  [PDF]: 'pdfFrmCnt',
  [widgetInfo.WEB]: 'webFrmCnt',
  [widgetInfo.MEDIARSS]: 'mediaRssFrameCount',
};

/** The frames of a design, the lowest first. */
export function framesInOrder(design: Design): FrameInfo[];
export function framesInOrder(design: ReadonlyDesign): ReadonlyFrame[];
export function framesInOrder(design: ReadonlyDesign): ReadonlyFrame[] {
  const numbers = design.innerFrameZOrderArr;
  return numbers.flatMap((number) => design.innerFrames[`${FRAME_ID_PREFIX}${number}`] ?? []);
}

/** The floating elements that haven't been deleted. */
export function floatingElements(design: Design): ElementInfo[];
export function floatingElements(design: ReadonlyDesign): ReadonlyElement[];
export function floatingElements({ mainFrame }: ReadonlyDesign): ReadonlyElement[] {
  return mainFrame.element.filter((element) => element !== null);
}

/** Counts a design's content, without that of one frame. */
export function getAllTypeFrmCount(design: ReadonlyDesign, except?: ReadonlyFrame): Counts {
  const counts: Counts = {
    imageFrmCnt: 0,
    videoFrmCnt: 0,
    inptSrcFrmCount: 0,
    docFrmCnt: 0,
    pdfFrmCnt: 0,
    webFrmCnt: 0,
    mediaRssFrameCount: 0,
    audioCount: design.audioPath ? 1 : 0,
  };
  for (const frame of Object.values(design.innerFrames)) {
    const counter = counters[frame.element[0]?.elementType ?? 0];
    if (counter && frame !== except) counts[counter]++;
  }
  return counts;
}

/** What a display's players have to share. */
export function mediaTotal(counts: Counts): number {
  const { videoFrmCnt, inptSrcFrmCount, docFrmCnt, pdfFrmCnt, mediaRssFrameCount, audioCount } = counts;
  return videoFrmCnt + inptSrcFrmCount + docFrmCnt + pdfFrmCnt + mediaRssFrameCount + audioCount;
}

const filledFrames = (design: ReadonlyDesign) =>
  Object.values(design.innerFrames).filter(({ element }) => element.length > 0);

/** Floating elements, filled frames and the texts linked to their pictures. */
export function getTextStickerHandWElmCount(design: ReadonlyDesign): number {
  const linkedTexts = filledFrames(design).map(({ element: [first] }) =>
    first?.elementType === GROUP ? first.textElms.length : 0,
  );
  return design.mainFrmElmLayer.length + linkedTexts.reduce((sum, texts) => sum + texts + 1, 0);
}

const isStillText = ({ elementType, textElms }: ReadonlyElement) =>
  elementType === TEXT && !textElms[0]?.bTextSlide;

/** What takes the display some effort: all but texts that stand still. */
export function heavyElementCount(design: ReadonlyDesign): number {
  return (
    floatingElements(design).filter((element) => !isStillText(element)).length + filledFrames(design).length
  );
}

export function isAnyTxtSlideTxtExist(design: ReadonlyDesign): boolean {
  return floatingElements(design).some(
    ({ elementType, textElms }) => elementType === TEXT && textElms[0]?.bTextSlide,
  );
}
