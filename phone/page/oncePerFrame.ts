import { nextFrame } from './nextFrame';

/** A function that has something drawn in the next frame, once, however often it is called until then. */
export function oncePerFrame(draw: () => void): () => void {
  let isDue = false;
  const drawNow = () => {
    isDue = false;
    draw();
  };
  return () => {
    if (!isDue) nextFrame().then(drawNow);
    isDue = true;
  };
}
