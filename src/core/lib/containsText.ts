/** Whether a text contains what was typed, whose capitals and outer spaces don't count. */
export const containsText = (text: string | null | undefined, typed: string): boolean =>
  // Phone keyboards add a space after a word that they suggest.
  (text ?? '').toLowerCase().includes(typed.trim().toLowerCase());
