/**
 * A value as one part of an address: a segment of its path or a value in its query. A text that was cut may end
 * with half an emoji, which can't be encoded: "\ufffd" takes its place.
 */
export const urlPart = (value: unknown) =>
  encodeURIComponent(String(value).replace(/\p{Surrogate}/gu, '\ufffd'));
