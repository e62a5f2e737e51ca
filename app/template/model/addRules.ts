import { PORTRAIT, widgetInfo } from '../../common/model/constants';
import { isHighEndModel, JVX_MODEL, ORVIX_Mk4, ORVIX_Mk5, ORVIX_MODEL } from '../../common/model/playerTypes';
import { AUDIO, IMAGE, INPUT_SOURCE, PDF, PPT, TEXT, VIDEO } from './constants';
import {
  type Counts,
  framesInOrder,
  getAllTypeFrmCount,
  getTextStickerHandWElmCount,
  heavyElementCount,
  isAnyTxtSlideTxtExist,
  mediaTotal,
} from './counts';
import type { Design } from './design';
import { getFrameType } from './elementKinds';
import {
  limitsOf,
  MAX_DSGN_ELM_PORT_WTH_IPSRC,
  MAX_HEAVY_ELM_CNT,
  MAX_INPUT_SRC_FRAMES,
  MAX_VDO_IN_FRAME,
} from './limits';
import { isFloatingElmAddAllowed } from './overlapRules';
import type { ElementInfo, FrameInfo } from './records';
import { elementsOverlap, type Refusal, when } from './refusals';

const onlyOne: Refusal = { messages: ['PDX_SID_ONLY_ADD_ITEM_DESIGN_ELEMENT'] };
const threeVideosOrSource: Refusal = { messages: ['PDX_SID_TAMBER_ADD_UP_THREE_VIDEOS_INPUT_AND_VIDEO'] };
const noSlidingBesideSource: Refusal = { messages: ['PDX_SID_INPUT_SOURCE_SLIDING_NOT_SUPPORTED_PORTRAIT'] };
const fewBesideSource: Refusal = {
  messages: ['PDX_SID_MIX_CAN_ADD_DESIGN_ELEMENTS_SOURCE'],
  values: { A: MAX_DSGN_ELM_PORT_WTH_IPSRC },
};
const tooManyHeavyElements: Refusal = { messages: ['PDX_SID_ADD_UP_10_DESIGN_ELEMENTS_TEXT_BOX'] };

const isNewest = (modelType: number) => modelType === ORVIX_Mk4 || modelType === ORVIX_Mk5;

interface PixelSize {
  orgW: number;
  orgH: number;
}

/** Whether a video takes more than its share of the display's decoder. */
export function isElmVideoHD(modelType: number, { orgW, orgH }: PixelSize): boolean {
  if (modelType === JVX_MODEL) return false;
  const { W, H, RW, RH } = limitsOf(modelType).VIDEO_LIMIT;
  if (isHighEndModel(modelType)) return orgW > W || orgH > H || orgW * orgH > RW * RH;
  return orgW < orgH && orgW >= 720 && orgW <= 1080 && orgH >= 1080 && orgH <= 1920;
}

function highResolution(modelType: number): Refusal {
  if (!isHighEndModel(modelType))
    return {
      messages: ['PDX_SID_MIX_VIDEOS_WITH_WIDTH_PX_PX'],
      values: { A: '720 ~ 1080', B: '1080 ~ 1920' },
    };
  const { W, H, RW, RH } = limitsOf(modelType).VIDEO_LIMIT;
  return {
    messages: [
      modelType === ORVIX_MODEL
        ? 'PDX_SID_MIX_VIDEOS_WIDTH_PX_PX_NOT_ANOTHER'
        : 'PDX_SID_TAMBER_MIX_VIDEO_PX_RESOLUTION_MSG',
    ],
    values: { A: W, B: H, C: `${RW}*${RH}` },
  };
}

/** Whether a high-resolution video plays that bears no further medium; the newest displays bear one. */
function isHighDimVideoExists(design: Design, except: FrameInfo | undefined, counts: Counts): boolean {
  const { modelType } = design;
  if (isNewest(modelType) && mediaTotal(counts) - counts.mediaRssFrameCount <= 1) return false;
  return framesInOrder(design).some(
    (frame) =>
      frame !== except &&
      getFrameType(frame) === VIDEO &&
      frame.element.some((element) => element && isElmVideoHD(modelType, element)),
  );
}

/** Displays of the types 2 to 6 show little beside an input source that they turn. */
const isTurned = ({ orientation, modelType }: Design) => orientation === PORTRAIT && modelType !== JVX_MODEL;

/** Content that goes into a frame, or becomes the background music. */
export interface NewContent extends PixelSize {
  type: number;
}

/**
 * Why a design can't take another medium. Without a frame it gets one of its own, or is background music. What the
 * frame holds already doesn't count: it is replaced or goes on playing in turn.
 */
export function isAddElmPossible(
  design: Design,
  frame: FrameInfo | undefined,
  content: NewContent,
): Refusal | undefined {
  const { modelType } = design;
  const limits = limitsOf(modelType);
  const counts = getAllTypeFrmCount(design, frame);
  const total = mediaTotal(counts);
  const tooManyMedia = (isRefused = total >= limits.MAX_MEDIA_ITEMS) =>
    when(isRefused, {
      messages: ['PDX_SID_MIX_ADD_MEDIA_FILES_EX'],
      values: { A: limits.MAX_MEDIA_ITEMS },
    });
  const besideHighResolution = (isNewOneHigh = false) =>
    when(isNewOneHigh || isHighDimVideoExists(design, frame, counts), highResolution(modelType));
  const besideSource = (others = total + counts.imageFrmCnt) =>
    when(
      isTurned(design) &&
        counts.inptSrcFrmCount > 0 &&
        design.mainFrmElmLayer.length + others - counts.inptSrcFrmCount >= MAX_DSGN_ELM_PORT_WTH_IPSRC,
      fewBesideSource,
    );

  switch (content.type) {
    case INPUT_SOURCE:
      return (
        when(counts.inptSrcFrmCount >= MAX_INPUT_SRC_FRAMES, onlyOne) ??
        tooManyMedia() ??
        besideHighResolution() ??
        when(isNewest(modelType) && counts.videoFrmCnt === 2, threeVideosOrSource) ??
        when(
          isTurned(design) &&
            design.mainFrmElmLayer.length + total + counts.imageFrmCnt > MAX_DSGN_ELM_PORT_WTH_IPSRC,
          fewBesideSource,
        ) ??
        when(isTurned(design) && isAnyTxtSlideTxtExist(design), noSlidingBesideSource)
      );

    case VIDEO:
      return (
        tooManyMedia(counts.videoFrmCnt >= limits.MAX_VIDEO_FRAMES || total >= limits.MAX_MEDIA_ITEMS) ??
        when(frame?.element[0]?.elementType === VIDEO && frame.element.length >= MAX_VDO_IN_FRAME, {
          messages: ['PDX_SID_MIX_ADD_VIDEOS_PLAYED_CONTINUOUSLY'],
        }) ??
        besideHighResolution(isElmVideoHD(modelType, content) && total > (isNewest(modelType) ? 1 : 0)) ??
        besideSource() ??
        when(
          isNewest(modelType) && counts.videoFrmCnt === 1 && counts.inptSrcFrmCount === 1,
          threeVideosOrSource,
        )
      );

    case IMAGE:
      return (
        when(!!frame && frame.element.length >= limits.MAX_IMG_IN_FRAME, {
          messages: ['PDX_SID_MIX_ADD_IMAGES_PLAYED_SLIDESHOW'],
          values: { 100: limits.MAX_IMG_IN_FRAME },
        }) ?? besideSource()
      );

    case AUDIO:
      return (
        tooManyMedia(total >= limits.MAX_MEDIA_ITEMS && counts.audioCount === 0) ??
        besideHighResolution() ??
        besideSource(total + counts.imageFrmCnt - counts.audioCount)
      );

    case PDF:
    case PPT:
      return (
        when(counts.pdfFrmCnt + counts.docFrmCnt > 0, onlyOne) ??
        tooManyMedia() ??
        besideHighResolution() ??
        besideSource()
      );

    case widgetInfo.MEDIARSS:
      return tooManyMedia() ?? when(counts.mediaRssFrameCount > 0, onlyOne);

    case widgetInfo.WEB:
      return when(counts.webFrmCnt > 0, onlyOne);

    default:
      throw new Error(`Frames hold no content of the type ${content.type}.`);
  }
}

/** Why no further item fits on the canvas. */
export function isWithinMaxLimit(design: Design): Refusal | undefined {
  const most = limitsOf(design.modelType).MAX_MAIN_FRAME_ELEMENTS;
  return when(getTextStickerHandWElmCount(design) >= most, {
    messages: ['PDX_SID_MIX_CAN_ADD_UP_TO_KR_2'],
    values: { A: most },
    isDialog: true,
  });
}

/** Why a frame can't be filled, or made, for the effort that it takes the display. */
export function isHeavyElementLimitExceeded(design: Design, frame?: FrameInfo): Refusal | undefined {
  const isOneMore = !frame?.element.length;
  return when(isOneMore && heavyElementCount(design) >= MAX_HEAVY_ELM_CNT, tooManyHeavyElements);
}

/** Why a floating element can't be added where it stands. */
export function canAddTxtElmOnCnvs(design: Design, element: ElementInfo): Refusal | undefined {
  const counts = getAllTypeFrmCount(design);
  const others = mediaTotal(counts) - counts.inptSrcFrmCount + counts.imageFrmCnt + counts.webFrmCnt;
  return (
    when(!isFloatingElmAddAllowed(design, element), elementsOverlap) ??
    when(
      isTurned(design) &&
        counts.inptSrcFrmCount > 0 &&
        design.mainFrmElmLayer.length + others >= MAX_DSGN_ELM_PORT_WTH_IPSRC,
      fewBesideSource,
    ) ??
    isWithinMaxLimit(design) ??
    (element.elementType === TEXT ? undefined : isHeavyElementLimitExceeded(design))
  );
}

/** Why a text can't start to slide. */
export function shouldEnableTxtSlide(design: Design): Refusal | undefined {
  const hasSource = getAllTypeFrmCount(design).inptSrcFrmCount > 0;
  return (
    when(design.orientation === PORTRAIT && hasSource, noSlidingBesideSource) ??
    isHeavyElementLimitExceeded(design)
  );
}

/** Whether content of the given type and what plays already could disturb each other: a web page may stream, too. */
export function mayWebPageDisturb(design: Design, frame: FrameInfo | undefined, type: number): boolean {
  const { webFrmCnt, videoFrmCnt, inptSrcFrmCount, audioCount, mediaRssFrameCount } = getAllTypeFrmCount(
    design,
    frame,
  );
  const hasStreams = videoFrmCnt + inptSrcFrmCount + audioCount + mediaRssFrameCount > 0;
  if (type === widgetInfo.WEB) return hasStreams && webFrmCnt === 0;
  const isStream = [VIDEO, INPUT_SOURCE, AUDIO, widgetInfo.MEDIARSS].includes(type);
  return isStream && webFrmCnt > 0 && !hasStreams;
}
