import { inTurn, type Turns, timeOf } from './turns';

/* For the figures of speed: how pages follow a finger. */

type Step = (index: number) => void;

export const nextFrame = () => new Promise<number>((resolve) => requestAnimationFrame(resolve));

/** A finger that holds something: each step moves it, until everything has its place. */
export function hold(selector: string): { step: Step; letGo(): void } {
  const held = document.querySelector(selector) as HTMLElement;
  const { left, top, width, height } = held.getBoundingClientRect();
  const [x, y] = [left + width / 2, top + height / 2];
  const finger = (type: string, target: Element, clientX: number, clientY: number) =>
    target.dispatchEvent(
      new PointerEvent(type, { clientX, clientY, pointerId: 9, buttons: 1, bubbles: true }),
    );
  finger('pointerdown', held, x, y);
  // What was touched may have been drawn anew.
  const { body } = document;
  return {
    step(index) {
      finger('pointermove', body, x + ((index * 7) % 100) - 50, y + ((index * 3) % 40) - 20);
      body.getBoundingClientRect();
    },
    letGo: () => void finger('pointerup', body, x, y),
  };
}

/** A page of its own that knows nothing of the app: each step moves its 100 nodes. */
export function openPlainPage(): { step: Step; close(): void } {
  const frame = document.createElement('iframe');
  frame.style.cssText = 'position: fixed; left: 0; bottom: 0; width: 200px; height: 100px; border: 0';
  document.body.append(frame);
  const { body } = frame.contentDocument as Document;
  const nodes = Array.from({ length: 100 }, () => body.appendChild(document.createElement('div')));
  for (const { style } of nodes) style.cssText = 'position: absolute; width: 20px; height: 10px';
  return {
    step(index) {
      for (const [number, { style }] of nodes.entries()) {
        style.left = `${(number * 7 + index * 3) % 180}px`;
        style.top = `${(number * 3 + index) % 90}px`;
      }
      body.getBoundingClientRect();
    },
    close: () => frame.remove(),
  };
}

/** Steps of the app take turns with those of a plain page, ten at once. */
export async function stepsInTurn(step: Step): Promise<Turns> {
  const plain = openPlainPage();
  // Until browsers have made the most of the scripts.
  for (let index = 0; index < 1000; index++) for (const one of [step, plain.step]) one(index);
  const timeOfTen = (one: Step) => async (round: number) => {
    await nextFrame();
    return timeOf(() => {
      for (let index = 0; index < 10; index++) one(10 * round + index);
    });
  };
  const turns = await inTurn(60, timeOfTen(step), timeOfTen(plain.step));
  plain.close();
  return turns;
}

/** Of 30 frames in which something is moved, how many come late. */
export async function lateFramesOf(step: Step): Promise<number> {
  let [late, last] = [0, await nextFrame()];
  for (let index = 0; index < 30; index++) {
    step(index);
    const now = await nextFrame();
    if (now - last > 25) late++;
    last = now;
  }
  return late;
}

export async function dragInTurn(selector: string): Promise<Turns> {
  const { step, letGo } = hold(selector);
  const turns = await stepsInTurn(step);
  letGo();
  return turns;
}
