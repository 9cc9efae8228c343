const MODAL_CHANGE = 500;

export const CommonHelper = {
  /** The first letters of the first `count` words. */
  initials: (text: string, count: number): string =>
    text
      .split(/\s+/)
      .flatMap((word) => [...word].slice(0, 1))
      .slice(0, count)
      .join('')
      .toUpperCase(),

  /** Opens one box after another has closed, so that their movements do not collide; the result calls it off. */
  toggleModalWithTimeout(action: () => void): () => void {
    const timer = setTimeout(action, MODAL_CHANGE);
    return () => clearTimeout(timer);
  },

  /** A filter chosen in advance, as the search lists take it. */
  createFilterParameter: <Value>(fieldName: string, value: Value) => [
    { fieldName, value: fieldName, options: [{ value, isSelected: true }] },
  ],
};
