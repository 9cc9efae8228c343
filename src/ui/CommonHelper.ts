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

  /**
   * Runs `action`, which opens a dialog, once another one has closed: their animations would collide. Call
   * the result to cancel it.
   */
  toggleModalWithTimeout(action: () => void): () => void {
    const timer = setTimeout(action, MODAL_CHANGE);
    return () => clearTimeout(timer);
  },

  /** A preselected filter, in the form that search lists expect. */
  createFilterParameter: <Value>(fieldName: string, value: Value) => [
    { fieldName, value: fieldName, options: [{ value, isSelected: true }] },
  ],
};
