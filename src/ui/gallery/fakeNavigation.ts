import type { Navigation } from '../../core/Navigation';

/** A navigation for tests and the gallery, which has only the functions that are passed. */
export const fakeNavigation = <Own extends Partial<Navigation>>(own: Own = {} as Own) =>
  own as unknown as Navigation & Own;
