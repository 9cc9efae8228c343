import { CurrentTheme } from '../core/theme/CurrentTheme';

const { Theme } = CurrentTheme;

/** The colours of the grades from 1 to 10; other numbers have none. */
export const GRADE_COLOR: Record<number, string | undefined> = {
  1: Theme.GRADE_1,
  2: Theme.GRADE_2,
  3: Theme.GRADE_3,
  4: Theme.GRADE_4,
  5: Theme.GRADE_5,
  6: Theme.GRADE_6,
  7: Theme.GRADE_7,
  8: Theme.GRADE_8,
  9: Theme.GRADE_9,
  10: Theme.GRADE_10,
};
