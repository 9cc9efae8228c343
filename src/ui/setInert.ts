/** Keeps keyboard and screen readers out of what is there but not in view; only browsers know how. */
export const setInert = (element: unknown, isInert: boolean) =>
  (element as Partial<HTMLElement> | null)?.toggleAttribute?.('inert', isInert);
