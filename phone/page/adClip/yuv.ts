/**
 * Turns pixels into the planes that encoders take: brightness, then two colours at half the size (BT.709, in the range
 * of television). Left to the browser, they may get a range that displays show too pale.
 */
export function toPlanes(pixels: Uint32Array, isBlueFirst: boolean, width: number, planes: Uint8Array): void {
  const [redAt, blueAt] = isBlueFirst ? [16, 0] : [0, 16];
  const size = pixels.length;
  let bluePlane = size;
  let redPlane = size * 1.25;
  for (let row = 0; row < size; row += 2 * width) {
    for (let first = row; first < row + width; first += 2) {
      let [red, green, blue] = [0, 0, 0];
      for (let corner = 0; corner < 4; corner++) {
        const place = first + (corner & 1) + (corner >> 1) * width;
        const pixel = pixels[place] as number;
        const r = (pixel >>> redAt) & 255;
        const g = (pixel >>> 8) & 255;
        const b = (pixel >>> blueAt) & 255;
        planes[place] = (11966 * r + 40254 * g + 4064 * b + 1081344) >> 16;
        red += r;
        green += g;
        blue += b;
      }
      planes[bluePlane++] = (28784 * blue - 22189 * green - 6596 * red + 33685504) >> 18;
      planes[redPlane++] = (28784 * red - 26145 * green - 2639 * blue + 33685504) >> 18;
    }
  }
}
