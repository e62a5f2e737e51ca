import { html, render } from 'lit-html';
import { phoneLayer } from './layer';

/** Covers a screen that could not start. Its language may be what is missing, so this speaks English. */
export function showUnreachable(): void {
  const cover = document.createElement('div');
  render(
    html`
      <main class="unreachable" role="alert">
        <h1>Lumenfold isn’t running</h1>
        <p>Start it again, then reload this page. Everything you have made is still there.</p>
        <button type="button" @click=${() => location.reload()}>Reload</button>
      </main>`,
    cover,
  );
  phoneLayer().append(cover);
}
