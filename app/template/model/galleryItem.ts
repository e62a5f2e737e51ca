/** A medium that was chosen in the phone's gallery. */
export interface GalleryItem {
  type: number;
  imgPath: string;
  thumbPath: string;
  orgImgPath: string | number;
  fileName: string;
  orgW: number;
  orgH: number;
  duration: number;
  imgPathOrgW: number;
  imgPathOrgH: number;
}
