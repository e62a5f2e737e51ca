import { colorAndAlpha, getRGBColorInRGBA } from '../../base/model/colors';

/** How a value of a record is read and set, for a row; the screen says which record that is now. */
export const fieldIn = <Screen, Owner, Name extends keyof Owner & string>(
  ownerOf: (screen: Screen) => Owner,
  name: Name,
) => ({
  name: name as string,
  get: (screen: Screen): Owner[Name] => ownerOf(screen)[name],
  set(screen: Screen, value: Owner[Name]) {
    ownerOf(screen)[name] = value;
  },
});

/** How a colour is read and set that has its opacity beside it. One that was invisible is seen from then on. */
export const colorIn = <Screen, Color extends string, Opacity extends string>(
  ownerOf: (screen: Screen) => Record<Color, string> & Record<Opacity, number>,
  name: Color,
  opacity: Opacity,
) => ({
  name: name as string,
  get(screen: Screen) {
    const owner = ownerOf(screen);
    return getRGBColorInRGBA(owner[name], owner[opacity]);
  },
  set(screen: Screen, chosen: string) {
    const owner = ownerOf(screen);
    const { color, alpha = owner[opacity] || 100 } = colorAndAlpha(chosen);
    Object.assign(owner, { [name]: color, [opacity]: alpha });
  },
});
