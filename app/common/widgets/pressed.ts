import { type Finger, onFinger } from '../../../base/touch/fingers';
import './pressed.css';

const feedback = '[active-class="true"]';
/** Pixels that a finger may tremble before it counts as moving. */
const tremble = 10;

/** The elements under fingers, with the classes that they got for it. */
const pressed = new Map<Element, { finger: Finger; looks: string[] }>();

function press(element: Element, finger: Finger): void {
  const name = [...element.classList].find((className) => !className.includes('ui-')) ?? '';
  const looks = ['pressed', `${name}-active`];
  pressed.set(element, { finger, looks });
  element.classList.add(...looks);
}

function release({ pointerId }: PointerEvent): void {
  for (const [element, { finger, looks }] of pressed) {
    if (finger.id !== pointerId) continue;
    element.classList.remove(...looks);
    pressed.delete(element);
  }
}

function follow(event: PointerEvent): void {
  const { pointerId, clientX, clientY } = event;
  for (const { finger } of pressed.values())
    if (finger.id === pointerId && Math.hypot(clientX - finger.startX, clientY - finger.startY) > tremble)
      release(event);
}

/**
 * Gives every element of the page whose attribute `active-class` is "true" a pressed look while a finger is on it:
 * the class `pressed`, and its own first class followed by "-active" for a look of its own. One that carries
 * `icon-disabled` neither looks pressed nor acts.
 */
export function tamberActiveClass(): void {
  onFinger(document, 'fingerdown', feedback, (event, element) => {
    if (!element.classList.contains('icon-disabled')) press(element, event.detail);
    else if (!element.classList.contains('sourceBrowser')) event.preventDefault();
  });
  document.addEventListener('pointermove', follow, true);
  document.addEventListener('pointerup', release, true);
  document.addEventListener('pointercancel', release, true);
  document.addEventListener('click', refuseDisabled, true);
}

/** Clicks of the keyboard and of screen readers come without a touch. */
function refuseDisabled(event: MouseEvent): void {
  const element = event.target instanceof Element && event.target.closest(`${feedback}.icon-disabled`);
  if (!element || element.classList.contains('sourceBrowser')) return;
  event.preventDefault();
  event.stopImmediatePropagation();
}
