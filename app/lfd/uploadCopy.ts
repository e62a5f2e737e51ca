import type { Size } from '../../base/model/geometry';
import { handwriting, handwritingFolder } from '../../base/model/names';
import { freeName, retrieveFileName } from '../../base/model/paths';
import { isHighEndModel, JVX_MODEL, type ModelType } from '../../base/model/playerTypes';
import type { ContentList, Group_Array, Page_Array } from './records/contentRecords';
import type { Text_Array } from './records/floatingRecords';
import type { Image_Array } from './records/mediaRecords';
import type { Shapes_Array } from './records/shapeRecord';
import { getTextHtml } from './textHtml';

/*
 * Displays of each generation get a copy of a design's document that names the files as they are called there, and
 * these files. Photos are sent from where they lie on the phone: the design's own copies are smaller.
 */

export interface UploadSource {
  content: ContentList;
  /** the design's folder, without a slash at its end */
  folder: string;
  /** the displays that the copy is for, and those that the design was made for */
  playerType: ModelType;
  activeType: ModelType;
  /** the copies that are sent in place of some photos, by the path of each photo */
  replaced: Map<string, PhotoCopy>;
  /** where the fonts are that the document names: deleted ones are in the design's folder, or nowhere */
  fonts: Map<string, string>;
  /** breaks a text into the lines that it has on the canvas */
  linesOf(text: Text_Array): string[];
}

export interface PhotoCopy {
  path: string;
  size: Size;
}

/** The files of a copy, with the name that each has on the display. */
export type UploadFiles = Map<string, string>;

interface Copying extends UploadSource {
  files: UploadFiles;
  isPortrait: boolean;
  isBlank: boolean;
}

/** Has a file sent; answers its name on the display. Different files get different names, without a "|": see `readUploadEntry`. */
function send({ files }: Copying, path: string, wanted = retrieveFileName(path)): string {
  const known = files.get(path);
  if (known !== undefined) return known;
  const taken = new Set(files.values());
  const name = freeName(wanted.replaceAll('|', '_'), (one) => taken.has(one));
  files.set(path, name);
  return name;
}

/** A file of the design's folder; handwriting lies in a folder of its own there. */
function ownFile({ folder }: Copying, name: string, original = ''): string {
  return `${folder}/${handwriting.test(original) ? `${handwritingFolder}/` : ''}${retrieveFileName(name)}`;
}

/** The same for the oldest displays, which lie on their side in portrait: they take copies that were turned for that. */
function seenFile(copying: Copying, name: string, original?: string): string {
  const isTurned = copying.playerType === JVX_MODEL && copying.isPortrait;
  return isTurned ? `${copying.folder}/ImageOp/${retrieveFileName(name)}` : ownFile(copying, name, original);
}

const clips = ['ClipLeft', 'ClipRight', 'ClipTop', 'ClipBottom'] as const;

/** Where a photo is sent from. If that is a copy, what is cut off counts in the pixels of the copy. */
function replace(record: Image_Array | Shapes_Array, original: string, { replaced }: Copying): string {
  const copy = replaced.get(original);
  if (!copy) return original;
  const across = copy.size.w / Number(record.OrginalWidth) || 1;
  const down = copy.size.h / Number(record.OriginalHeight) || 1;
  for (const clip of clips)
    record[clip] = Number(record[clip]) * (clip === 'ClipLeft' || clip === 'ClipRight' ? across : down);
  Object.assign(record, { OrginalWidth: copy.size.w, OriginalHeight: copy.size.h });
  return copy.path;
}

/** Whether an angle is that of the frame: a single picture on a blank canvas of a high-end display turns with it. */
const turnsWithFrame = ({ isBlank, activeType }: Copying, { Duration, RepeatPeriod }: Image_Array) =>
  isBlank && isHighEndModel(activeType) && Duration === RepeatPeriod;

/** The box of a picture that lies on its side is given as the picture sees it. Its centre stays where it is. */
export function recalculateSizeBeforeUpload(record: Image_Array): void {
  const quarters = Math.round(Number(record.Rotation) / 90);
  if (quarters % 2 === 0) return;
  const [width, height] = [Number(record.Height), Number(record.Width)];
  const shift = (width - height) / 2;
  Object.assign(record, {
    Width: width,
    Height: height,
    PositionX: Number(record.PositionX) - shift,
    PositionY: Number(record.PositionY) + shift,
  });
}

function copyPhoto(copying: Copying, record: Image_Array): void {
  const { folder, playerType } = copying;
  if (!record.OriginalPath) return;
  if (playerType === JVX_MODEL && record.CroppedImagePath) {
    const isAltered =
      copying.isPortrait || [...clips, 'Rotation' as const].some((name) => Number(record[name]) !== 0);
    if (isAltered) {
      record.FilePath = send(copying, `${folder}/ImageOp/${record.CroppedImagePath}`);
      record.KP07_FilePath = record.FilePath;
      return;
    }
  }
  if (playerType !== JVX_MODEL && !turnsWithFrame(copying, record)) recalculateSizeBeforeUpload(record);
  record.FilePath = send(copying, replace(record, record.OriginalPath, copying));
  record.KP07_FilePath = record.FilePath;
}

function copyDecoration(copying: Copying, record: Image_Array): void {
  record.FilePath = send(copying, seenFile(copying, record.FilePath, record.OriginalPath));
  record.KP07_FilePath = record.FilePath;
}

/** High-end displays write texts themselves, for which they take the font; older ones show pictures of them. */
function copyText(copying: Copying, record: Text_Array): void {
  const { playerType, activeType } = copying;
  const slides = Number(record.TextDirection) !== 0;
  const font = copying.fonts.get(record.TextFontFile) ?? '';
  record.TextFontFile = retrieveFileName(font);
  let picture = '';
  if (isHighEndModel(playerType)) {
    if (font) send(copying, font);
    // They wrap nothing by themselves.
    if (!isHighEndModel(activeType) && !slides) record.TextValue = copying.linesOf(record).join('<br>');
  } else if (!slides && record.TextImage) picture = send(copying, seenFile(copying, record.TextImage));
  Object.assign(record, { TextImage: picture, TextImageFile: picture, KP07_TextImage: picture });
  record.TextHTML = getTextHtml(record, '\r\n');
}

const clockPictures = ['ClockBackImage', 'ClockHourImage', 'ClockMinuteImage', 'ClockSecondImage'] as const;

function copyGroup(copying: Copying, group: Group_Array): void {
  const { folder } = copying;
  for (const image of group.Image) (image.IsMutable === 'true' ? copyPhoto : copyDecoration)(copying, image);
  for (const video of group.Video) video.FilePath = send(copying, video.OriginalPath);
  for (const shape of group.Shapes)
    if (shape.OriginalImage)
      shape.ImageFilePath = send(copying, replace(shape, shape.OriginalImage, copying));
  for (const text of group.Text) copyText(copying, text);
  for (const sticker of group.Sticker)
    sticker.EndStateBitmap = send(copying, ownFile(copying, sticker.EndStateBitmap, sticker.OriginalPath));
  for (const document of [...group.Office, ...group.Pdf, ...group.Sound])
    if (document.OriginalPath) document.FilePath = send(copying, document.OriginalPath);
  for (const clock of group.AnalogClock)
    for (const picture of clockPictures)
      if (clock[picture]) clock[picture] = send(copying, `${folder}/${clock[picture]}`);
  for (const member of group.GroupMap) copyGroup(copying, member);
}

const plays = ({ Video, InputSource }: Group_Array) => Video.length + InputSource.length > 0;

/**
 * Designs for older displays begin with the frame that is heard, which is the first that plays. It comes right before the
 * others that play: newer displays lay each group over those before it, and would hide it below photos, muted or not.
 */
export function soundFirst(groups: Group_Array[]): Group_Array[] {
  const [first, ...others] = groups;
  if (!first || !plays(first)) return groups;
  const next = others.findIndex(plays);
  return others.toSpliced(next < 0 ? others.length : next, 0, first);
}

function copyGround(copying: Copying, global: Page_Array, local: Page_Array): void {
  const name = local.BGImageFilePath || global.BGImageFilePath;
  if (!name) return;
  const BGImageFilePath = send(copying, seenFile(copying, name));
  for (const page of [global, local])
    Object.assign(page, { BGImageFilePath, KP07_BGImageFilePath: BGImageFilePath });
}

/** Turns a design's records, which were just read, into those of a copy; answers the files that this needs. */
export function createUploadArray(source: UploadSource): UploadFiles {
  const { content, activeType } = source;
  const [global, local] = content.Page;
  if (!global || !local) throw new Error('The document has no pages.');
  const copying: Copying = {
    ...source,
    files: new Map(),
    isPortrait: content.DisplayWidth < content.DisplayHeight,
    isBlank: Number(local.FrameLayout) === 8,
  };
  if (!isHighEndModel(activeType)) local.Group = soundFirst(local.Group);
  for (const group of local.Group) copyGroup(copying, group);
  copyGround(copying, global, local);
  return copying.files;
}

const groupsOf = ({ Page }: ContentList): Group_Array[] =>
  (Page[1]?.Group ?? []).flatMap((group) => [group, ...group.GroupMap]);

/** The files of the fonts in which a design's texts are written. */
export const fontFilesOf = (content: ContentList): Set<string> =>
  new Set(groupsOf(content).flatMap(({ Text }) => Text.map(({ TextFontFile }) => TextFontFile)));

/** The photos that a design shows, each with the name of its own copy in the design's folder. */
export function photosOf(content: ContentList): Map<string, string> {
  return new Map(
    groupsOf(content).flatMap(({ Image, Shapes }) => [
      ...Image.filter(({ IsMutable, OriginalPath }) => IsMutable === 'true' && OriginalPath !== '').map(
        ({ OriginalPath, FilePath }) => [OriginalPath, FilePath] as const,
      ),
      ...Shapes.flatMap(({ OriginalImage, thumbPath }) =>
        OriginalImage && thumbPath ? [[OriginalImage, retrieveFileName(thumbPath)] as const] : [],
      ),
    ]),
  );
}
