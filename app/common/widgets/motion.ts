import { isCalm } from '../../../base/touch/calm';
import { phoneLayer } from '../../../phone/page/layer';

export interface Translation {
  /** lengths as CSS writes them */
  x?: string;
  y?: string;
  duration?: string;
  easing?: string;
  /** The element has arrived. Not told when it already stood there or was sent elsewhere meanwhile. */
  onComplete?: () => void;
}

const isMove = (animation: Animation) =>
  animation instanceof CSSTransition && animation.transitionProperty === 'transform';

/**
 * No screen uses this: what slides does so by a class, and its styles say how. Slides an element away from its own
 * place, or back with both lengths 0.
 */
export function cssAnimation(element: HTMLElement, options: Translation = {}): void {
  const { x = '0', y = '0', duration = '0.5s', easing = 'ease', onComplete } = options;
  // An element that was just shown starts from where it stands now.
  void element.offsetWidth;
  element.style.transition = `transform ${isCalm() ? '1ms' : duration} ${easing}`;
  element.style.transform = `translate(${x}, ${y})`;
  element
    .getAnimations()
    .find(isMove)
    ?.finished.then(onComplete, () => {});
}

/** Scrolls a container so that an element in it lies at its top, with a glide or at once. */
export function scrollTo(container: HTMLElement, target: HTMLElement, glide = true): void {
  const distance = target.getBoundingClientRect().top - container.getBoundingClientRect().top;
  container.scrollBy({ top: distance, behavior: glide && !isCalm() ? 'smooth' : 'instant' });
}

const isEndless = ({ effect }: Animation) => effect?.getComputedTiming().endTime === Number.POSITIVE_INFINITY;

/** Ends once all that comes and goes, on the screen and in the phone's layer over it, is in its place. */
export async function allAtRest(): Promise<void> {
  // What was changed just now sets off with the next frame.
  await new Promise(requestAnimationFrame);
  await new Promise(requestAnimationFrame);
  const moves = [document, phoneLayer()].flatMap((root) => root.getAnimations());
  const ending = moves.filter((move) => !isEndless(move) && move.playState === 'running');
  await Promise.allSettled([document.fonts.ready, ...ending.map(({ finished }) => finished)]);
}
