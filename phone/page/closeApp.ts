import { html, render } from 'lit-html';
import { opened } from './backKey';
import { phoneLayer } from './layer';

/** Leaves the app. In a browser's own tab, which can't be closed from within, its icon is left to open it again. */
export function closeApp(): void {
  sessionStorage.clear();
  if (matchMedia('(display-mode: standalone)').matches) window.close();
  // From here the browser's Back leads to where the user was before.
  opened(() => history.back());
  const home = document.createElement('div');
  home.className = 'home';
  render(
    html`
      <a href="/">
        <img src="${import.meta.env.BASE_URL}resource/img/logo.svg" alt="">
        Lumenfold
      </a>`,
    home,
  );
  phoneLayer().append(home);
  for (const element of document.body.children)
    if (element instanceof HTMLElement && element.localName !== 'phone-layer') element.hidden = true;
}
