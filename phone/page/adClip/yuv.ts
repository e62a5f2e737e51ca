const colour = (pixel: number, at: number) => (pixel >> at) & 255;

/**
 * Turns pixels into the planes that encoders take: brightness, then two colours at half the size (BT.709, in the range
 * of television). Left to the browser, they may get a range that displays show too pale. For two million pixels in each
 * picture of a clip, lists, or a loop over the four that share their colours, take half as long again.
 */
export function toPlanes(pixels: Uint32Array, isBlueFirst: boolean, width: number, planes: Uint8Array): void {
  const [redAt, blueAt] = isBlueFirst ? [16, 0] : [0, 16];
  const brightness = (pixel: number) =>
    (11966 * colour(pixel, redAt) + 40254 * colour(pixel, 8) + 4064 * colour(pixel, blueAt) + 1081344) >> 16;
  const size = pixels.length;
  let bluePlane = size;
  let redPlane = size * 1.25;
  for (let row = 0; row < size; row += 2 * width) {
    for (let above = row; above < row + width; above += 2) {
      const below = above + width;
      const a = pixels[above] as number;
      const b = pixels[above + 1] as number;
      const c = pixels[below] as number;
      const d = pixels[below + 1] as number;
      planes[above] = brightness(a);
      planes[above + 1] = brightness(b);
      planes[below] = brightness(c);
      planes[below + 1] = brightness(d);
      const sum = (at: number) => colour(a, at) + colour(b, at) + colour(c, at) + colour(d, at);
      const red = sum(redAt);
      const green = sum(8);
      const blue = sum(blueAt);
      planes[bluePlane++] = (28784 * blue - 22189 * green - 6596 * red + 33685504) >> 18;
      planes[redPlane++] = (28784 * red - 26145 * green - 2639 * blue + 33685504) >> 18;
    }
  }
}
