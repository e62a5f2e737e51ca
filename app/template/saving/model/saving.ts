import type { Rect, Size } from '../../../../base/model/geometry';
import { freeName, retrieveFileName } from '../../../../base/model/paths';
import type { ContentList, Group_Array } from '../../../lfd/records/contentRecords';
import { wholeNumber } from '../../../lfd/values';
import {
  frameOnCanvas,
  frameOnDisplay,
  orgRectFrmRelRect,
  relRectForFrmOrgRect,
} from '../../../workbench/model/canvasScale';
import type { Design } from '../../model/design';
import type { TextInfo } from '../../model/records';

/** A picture that is made of another: turned, and perhaps a part of it. */
export interface PictureJob {
  source: string;
  /** the names in the folder of its copy, and of what is made */
  copy: string;
  name: string;
  rotation: number;
  /** in the source's own pixels */
  cut?: { part: Rect; size: Size };
}

/** A design on its way into a document, and what its folder needs besides that. */
export interface Saving {
  design: Design;
  /** where its folder will be */
  folder: string;
  /** names in the folder that are taken, in small letters */
  taken: Set<string>;
  /** the files that are copied there: the name of each, by where it comes from */
  copies: Map<string, string>;
  /** texts that are kept as pictures as well, by the names of these */
  drawings: Map<string, TextInfo>;
  /** pictures that the oldest displays can't cut and turn by themselves */
  pictureJobs: PictureJob[];
  /** how many menu boards the screen has written, in all its documents */
  written: { tableCount: number };
  /** where a file lies that came with the app */
  resourceAddress(name: string): string;
  /** where the file of a font lies */
  fontFile(family: string): string;
  /** the language in which displays show the weather */
  locale: string;
  SelectedAudioVideo: string;
  /** the frame that a high-end display plays with its sound */
  soundingFrame: string;
}

/** A document on its way back into a design. */
export interface Opening {
  design: Design;
  content: ContentList;
  /** the design's folder, and the names of the files in it */
  folder: string;
  files: Set<string>;
  /** the ids of what has been made of records, to find the members of groups */
  made: Map<Group_Array, string>;
}

/** Takes a name in the folder. Two files never share one, whatever they were called where they come from. */
export function takeName({ taken }: Saving, wanted: string): string {
  const name = freeName(wanted, (one) => taken.has(one.toLowerCase()));
  taken.add(name.toLowerCase());
  return name;
}

/** Has a file copied into the folder; answers its name there. */
export function nameOfCopy(saving: Saving, source: string, wanted = retrieveFileName(source)): string {
  const name = saving.copies.get(source) ?? takeName(saving, wanted);
  saving.copies.set(source, name);
  return name;
}

/** Where the design's own copy of a file lies; without one, where the file came from. */
export function ownCopy({ folder, files }: Opening, name: string, source: string): string {
  const own = retrieveFileName(name.replaceAll('\\', '/'));
  return own && (files.has(own) || !source) ? `${folder}/${own}` : source;
}

const recordOf = ({ x, y, w, h }: Rect) => ({ PositionX: x, PositionY: y, Width: w, Height: h });

/** A place on the canvas as one on the display. */
export const placeRecord = ({ design: { mainFrame, lfdSize } }: Pick<Saving, 'design'>, place: Rect) =>
  recordOf(orgRectFrmRelRect(mainFrame, lfdSize, place));

export const frameRecord = ({ design: { mainFrame, lfdSize } }: Pick<Saving, 'design'>, frame: Rect) =>
  recordOf(frameOnDisplay(mainFrame, lfdSize, frame));

type PlaceRecord = Record<'PositionX' | 'PositionY' | 'Width' | 'Height', number | string>;

function rectOf({ PositionX, PositionY, Width, Height }: Partial<PlaceRecord>): Rect {
  const read = (value: unknown) => wholeNumber(value) || 0;
  return { x: read(PositionX), y: read(PositionY), w: read(Width), h: read(Height) };
}

export const placeFrom = ({ design: { mainFrame, lfdSize } }: Opening, record: Partial<PlaceRecord>): Rect =>
  relRectForFrmOrgRect(mainFrame, lfdSize, rectOf(record));

export const frameFrom = ({ design: { mainFrame, lfdSize } }: Opening, record: Partial<PlaceRecord>): Rect =>
  frameOnCanvas(mainFrame, lfdSize, rectOf(record));
