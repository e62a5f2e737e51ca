export type DeviceType = 'iPad' | 'iPhone' | 'Android' | 'BlackBerry' | 'null';

const words: DeviceType[] = ['iPad', 'iPhone', 'Android', 'BlackBerry'];

/**
 * The phone platform that a user-agent text names. A word counts only when its first occurrence in any letter
 * case is spelt exactly so.
 */
export function deviceTypeOf(userAgent: string): DeviceType {
  const found = words.find((word) => {
    const position = userAgent.toLowerCase().indexOf(word.toLowerCase());
    return position >= 0 && userAgent.startsWith(word, position);
  });
  return found ?? 'null';
}
