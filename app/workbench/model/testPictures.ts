/** For tests: a picture of this size that lies in no frame yet. */
export const testPicture = (orgW: number, orgH: number) => ({
  ...{ orgW, orgH, x: 0, y: 0, w: 0, h: 0, rotation: 0, scale: 1 },
  ...{ xOffset: 0, yOffset: 0, initXOffset: 0, initYOffset: 0 },
});
