import type { Rounded } from './pieces';

/** What a drawing takes over from the page; the rest it says itself. */
const inherited = [
  'color',
  'fill',
  'fill-opacity',
  'stroke',
  'stroke-width',
  'stroke-opacity',
  'stroke-linecap',
  'stroke-linejoin',
];

/** An inline drawing as a picture of its own. */
export function drawingOf(
  drawing: SVGSVGElement,
  style: CSSStyleDeclaration,
  { width, height }: Pick<Rounded, 'width' | 'height'>,
): HTMLImageElement {
  const copy = drawing.cloneNode(true) as SVGSVGElement;
  copy.removeAttribute('class');
  copy.setAttribute('style', inherited.map((name) => `${name}: ${style.getPropertyValue(name)}`).join('; '));
  copy.setAttribute('width', String(width));
  copy.setAttribute('height', String(height));
  const picture = new Image();
  picture.src = `data:image/svg+xml,${encodeURIComponent(new XMLSerializer().serializeToString(copy))}`;
  return picture;
}
