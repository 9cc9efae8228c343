/** Font files for words in italics. Other systems than iPhones slant the letters themselves. */
export const italicFaces: Record<string, () => number> = {};
