import { boxFor, wrappedText } from '../../workbench/textBox';
import { openTextEntry } from '../../workbench/textEntry';
import { captionInClip, leastLetters } from '../captions';
import { type ClipScreen, selectedLayer } from '../clipScreen';
import { captionText } from '../model/captionText';
import { newLayer, type SceneLayer } from '../model/records';

/** The caption that is selected; for what asks before one is, a new one. */
export const selectedCaption = (screen: ClipScreen): SceneLayer =>
  selectedLayer(screen) ?? newLayer({ x: 0, y: 0, w: 0, h: 0 });

/** Has the box of the selected caption grow for its letters. One's own goes back with them, a theme's keeps its room. */
function makeRoom(screen: ClipScreen): void {
  const { proposal, former, selected = -1 } = screen;
  const caption = selectedCaption(screen);
  const before = former?.layers[selected] ?? caption;
  if (!proposal) return;
  const { clip } = proposal;
  const { x, y, w, h } = before;
  Object.assign(caption, { x, y, w, h });
  caption.fontSize = wrappedText(caption, clip.lfdSize, leastLetters).fontSize;
  Object.assign(caption, boxFor(clip, caption, true, caption.isOwn && before));
}

/** Has the selected caption read whole in other words or another font: a theme's gets smaller letters in its place. */
export function fitSelected(screen: ClipScreen): void {
  if (selectedCaption(screen).isOwn) makeRoom(screen);
}

/** Gives the selected caption letters of the size that its owner wants. */
export function setLetters(screen: ClipScreen, fontSize: number): void {
  selectedCaption(screen).fontSize = fontSize;
  makeRoom(screen);
}

/** How large the letters of the selected caption are in the clip. */
export function lettersInClip(screen: ClipScreen): number {
  const caption = selectedCaption(screen);
  const { proposal } = screen;
  return proposal && caption.text ? captionInClip(proposal.clip, caption).text.fontSize : caption.fontSize;
}

/** What its box has made smaller stays so when other words or another font would let an own caption's box grow. */
export function keepLetters(screen: ClipScreen): void {
  const caption = selectedCaption(screen);
  if (caption.isOwn) caption.fontSize = lettersInClip(screen);
}

/** Lets the user type the selected caption; `typed` is what was half typed. */
export function editCaption(screen: ClipScreen, typed?: string): void {
  const caption = selectedCaption(screen);
  const done = (typed: string) => {
    screen.change(0, () => {
      keepLetters(screen);
      caption.text = captionText(typed).trim();
      fitSelected(screen);
    });
    screen.draw();
  };
  openTextEntry(caption.text, done, typed);
}
