import { contentsRootOf } from '../../../base/model/playerTypes';
import { design } from '../gallery/design';
import { writeFile } from '../host';
import { boundsOf, type Stroke } from './strokes';

/** What lies on the pad. */
export interface Drawing {
  /** Its units are pixels of the window, or of the picture that is changed. */
  paper: { w: number; h: number };
  /** the picture that is changed, until it is wiped away */
  ground: HTMLImageElement | undefined;
  strokes: Stroke[];
}

/** Only what is drawn on, without the paper. A changed picture keeps its size, for its place in the design does. */
async function paint({ paper, ground, strokes }: Drawing, isChange: boolean): Promise<Blob> {
  const { x, y, w, h } = isChange ? { x: 0, y: 0, ...paper } : boundsOf(strokes, paper);
  const scale = isChange ? 1 : Math.max(devicePixelRatio, 2);
  const canvas = new OffscreenCanvas(Math.max(w, 1) * scale, Math.max(h, 1) * scale);
  const painting = canvas.getContext('2d') as OffscreenCanvasRenderingContext2D;
  painting.scale(scale, scale);
  painting.translate(-x, -y);
  if (ground) painting.drawImage(ground, 0, 0);
  for (const { color, path } of strokes) {
    painting.fillStyle = color;
    painting.fill(new Path2D(path));
  }
  return canvas.convertToBlob();
}

/** Writes the drawing as a new picture among those that no design has taken over yet; answers its path. */
export async function keepDrawing(drawing: Drawing, isChange: boolean): Promise<string> {
  const picture = await paint(drawing, isChange);
  const folder = `/storage/${contentsRootOf(design.modelType)}/MyTemplate/Kalim`;
  const name = String(Date.now());
  // Designs take two files over: this one goes along with the picture.
  await writeFile(`${folder}/${name}.png`, picture);
  const path = `${folder}/${name}_KALIM.png`;
  await writeFile(path, picture);
  return path;
}
