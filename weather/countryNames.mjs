/** What a country is called in English, by its two letters; nothing where none has them. */
export function countryName(/** @type {string} */ code) {
  const name = new Intl.DisplayNames('en', { type: 'region', fallback: 'none' }).of(code);
  return name?.replace(/ SAR China$| \([^)]*\)/, '');
}
