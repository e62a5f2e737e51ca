const pen = document.createElement('canvas').getContext('2d');

/** How wide a line is, in pixels of its font size. */
export function measureText(words: string, fontSize: number, fontFamily: string): number {
  if (!pen) return 0;
  pen.font = `${fontSize}px ${JSON.stringify(fontFamily)}`;
  return pen.measureText(words).width;
}
