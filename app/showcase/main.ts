import { html, render } from 'lit-html';
import { startScreen } from '../common/startScreen';

/**
 * Every widget in every state, for looking at them and trying them by hand. The built app leaves this page out. A
 * file of `show` holds one widget's states: a name each, and what brings it up. `?state=dialog/three buttons` in the
 * address opens one at once.
 */
const widgets = import.meta.glob<Record<string, () => void>>('./show/*.ts', {
  eager: true,
  import: 'states',
});

const states = Object.entries(widgets).map(([file, states]) => ({
  widget: file.replace(/^.*\/|\.ts$/g, ''),
  states: Object.entries(states),
}));

const wanted = new URLSearchParams(location.search).get('state');

await startScreen(() => {
  const sections = states.map(
    ({ widget, states }) => html`
      <section>
        <h2>${widget}</h2>
        ${states.map(([name]) => html`<a href="?state=${encodeURIComponent(`${widget}/${name}`)}">${name}</a>`)}
      </section>
    `,
  );
  const main = document.querySelector<HTMLElement>('.widgets');
  if (main) render(sections, main);
});
for (const { widget, states: ofWidget } of states)
  for (const [name, show] of ofWidget) if (`${widget}/${name}` === wanted) show();
