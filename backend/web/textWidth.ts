function letterWidth(letter: string): number {
  if (/[fijlrtI .,:;!’-]/.test(letter)) return 0.28;
  if (/[mwMW]/.test(letter)) return 0.82;
  return /\p{Lu}/u.test(letter) ? 0.7 : 0.54;
}

/** The approximate width of a text in Helvetica or Arial, for a font size of 1. */
export const textWidth = (text: string, isBold = false) =>
  [...text].reduce((sum, letter) => sum + letterWidth(letter), 0) * (isBold ? 1.1 : 1);
