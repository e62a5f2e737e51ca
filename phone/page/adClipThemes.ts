/** What each theme of an ad clip takes. `minImgNo` would be -1 for one that this phone can't make. */
const limits = [
  { minImgNo: 4, MinImageNum: 4, MaxImageNum: 12, MinVideoSec: 0, MaxVideoSec: 30 },
  { minImgNo: 5, MinImageNum: 5, MaxImageNum: 15, MinVideoSec: 0, MaxVideoSec: 30 },
  { minImgNo: 4, MinImageNum: 4, MaxImageNum: 15, MinVideoSec: 0, MaxVideoSec: 30 },
];

export function themeLimits(theme: number): string {
  const found = limits[theme];
  if (!found) throw new Error(`There is no theme ${theme}.`);
  return JSON.stringify(found);
}
