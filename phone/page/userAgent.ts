const phoneWords = ['iPad', 'iPhone', 'Android', 'BlackBerry'];

/**
 * The user-agent text that the screens see: the browser's own. A browser that names no phone plays an Android
 * one; an iPad's browser says Macintosh, but no Macintosh has a touch screen.
 */
export function phoneUserAgent(own = navigator.userAgent, touchPoints = navigator.maxTouchPoints): string {
  if (phoneWords.some((word) => own.includes(word))) return own;
  return `${own} ${own.includes('Macintosh') && touchPoints > 1 ? 'iPad' : 'Android'}`;
}
