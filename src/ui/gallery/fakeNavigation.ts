import type { Navigation } from '../../core/Navigation';

/** For tests and the gallery: a navigation that can only do what is given. */
export const fakeNavigation = <Own extends Partial<Navigation>>(own: Own = {} as Own) =>
  own as unknown as Navigation & Own;
