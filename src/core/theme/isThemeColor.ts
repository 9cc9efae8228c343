/**
 * Whether a text can be the brand colour: "#" and six hexadecimal digits. Screens append two digits for
 * transparency, so any other way to write a colour would break them.
 */
export const isThemeColor = (text: unknown): text is string =>
  typeof text === 'string' && /^#[0-9a-f]{6}$/i.test(text);
