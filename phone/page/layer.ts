import styles from './layer.css?inline';

let layer: ShadowRoot | undefined;

/** Where the phone draws over the screen, out of reach of the screen's own styles and selectors. */
export function phoneLayer(): ShadowRoot {
  if (!layer) {
    const host = document.createElement('phone-layer');
    layer = host.attachShadow({ mode: 'open' });
    const style = document.createElement('style');
    style.textContent = styles;
    layer.append(style);
    document.body.append(host);
  }
  return layer;
}
