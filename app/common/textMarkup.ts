/**
 * A text of the app's tables as page content: its line breaks and links work, nothing in it runs as code. A link
 * that names a function of the screen carries that name as `data-call`, for the screen to bind.
 */
export function textContent(text: string): DocumentFragment {
  const template = document.createElement('template');
  template.innerHTML = text;
  for (const link of template.content.querySelectorAll('[onclick]')) {
    const name = /^\w+/.exec(link.getAttribute('onclick') ?? '');
    link.removeAttribute('onclick');
    if (name) link.setAttribute('data-call', name[0]);
  }
  return template.content;
}
