/** A value as one part of an address: a segment of its path or a value in its query. */
export const urlPart = (value: unknown) => encodeURIComponent(String(value));
