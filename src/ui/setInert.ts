/** Keeps keyboard and screen readers out of an element that is hidden; only browsers know `inert`. */
export const setInert = (element: unknown, isInert: boolean) =>
  (element as Partial<HTMLElement> | null)?.toggleAttribute?.('inert', isInert);
