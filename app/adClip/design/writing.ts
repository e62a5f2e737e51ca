import { boxFor, wrappedText } from '../../workbench/textBox';
import { openTextEntry } from '../../workbench/textEntry';
import { captionInClip, leastLetters } from '../captions';
import { type ClipScreen, selectedLayer } from '../clipScreen';
import { captionText } from '../model/captionText';
import { newLayer, type SceneLayer } from '../model/records';

/** The caption that is selected; for what asks before one is, a new one. */
export const selectedCaption = (screen: ClipScreen): SceneLayer =>
  selectedLayer(screen) ?? newLayer({ x: 0, y: 0, w: 0, h: 0 });

/** Has the selected caption read whole after its words or letters have changed: the box of one's own grows for them. */
export function fitSelected(screen: ClipScreen): void {
  const { proposal, former, selected = -1 } = screen;
  const caption = selectedCaption(screen);
  const before = former?.layers[selected] ?? caption;
  if (!proposal || !caption.isOwn) return;
  const { clip } = proposal;
  const { x, y, w, h } = before;
  Object.assign(caption, { x, y, w, h });
  caption.fontSize = wrappedText(caption, clip.lfdSize, leastLetters).fontSize;
  Object.assign(caption, boxFor(clip, caption, true, before));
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

/** Lets the user type the selected caption. */
export function editCaption(screen: ClipScreen): void {
  const caption = selectedCaption(screen);
  openTextEntry(caption.text, (typed) => {
    screen.change(0, () => {
      keepLetters(screen);
      caption.text = captionText(typed).trim();
      fitSelected(screen);
    });
    screen.draw();
  });
}
