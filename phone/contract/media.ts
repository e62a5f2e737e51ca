import type { FilePath } from './files';

export type MediumKind = 'image' | 'video' | 'audio' | 'office' | 'pdf';

/** What a browser can tell of a photo, video, sound or document. */
export interface MediumFacts {
  kind: MediumKind;
  /** pixels, as a browser shows it; 0 for what has no size */
  width: number;
  height: number;
  /** milliseconds; 0 for what doesn't play */
  duration: number;
}

/** What the user has brought into the phone's gallery. */
export interface Medium extends MediumFacts {
  id: number;
  /** its own among all media, with its ending */
  name: string;
}

/**
 * What is told of a file on its way into the gallery: `POST /media/<name>` with these as the query. The body is first
 * the picture that stands for it, then the file itself. The host answers its `Medium`; a taken name gets a number.
 */
export interface MediumOnItsWay extends MediumFacts {
  /** The gallery shows what has the highest number first. */
  order: number;
  /** bytes of the picture; a photo needs none, a sound has none */
  still: number;
  /** What becomes of a name that is in use, in place of a number for the new one. */
  taken?: WhenTaken;
}

/** It is refused with `nameInUse`, or its medium gives way to the new one. */
export type WhenTaken = 'refuse' | 'replace';

export interface StoredPicture {
  path: FilePath;
  width: number;
  height: number;
}

export const mediaFolder: FilePath = '/media/';

/** A small picture of a medium that can be seen. */
export const thumbnailPath = (name: string): FilePath => `${mediaFolder}thumbnails/${name}.jpg`;
