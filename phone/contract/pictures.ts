import type { FilePath } from './files';

export interface TurnJob {
  SrcPath: FilePath;
  DestPath: FilePath;
  /** degrees clockwise, a multiple of 90, also 360 and more */
  Rotation: number;
}

/**
 * The rectangle counts in pixels of the picture as a browser shows it, before the turn. The names mislead:
 * the four values are left edge, top edge, width and height, in this order.
 */
export interface CropJob extends TurnJob {
  ClipLeft: number;
  /** top edge */
  ClipRight: number;
  /** width */
  ClipTop: number;
  /** height */
  ClipBottom: number;
  /** A crop that is wider is made smaller. */
  Widest?: number;
}
