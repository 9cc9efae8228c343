import {
  type DateRange,
  dateApplicableOptions,
  getCurrentQuarterLabel,
  getTimePeriodOptionsWithQuarters,
  type TimePeriodOption,
} from '../timePeriods';

export type DateTypeOption = ReturnType<typeof dateApplicableOptions>[number];

/** Limits the figures to modules with a date in a certain period. */
export interface TimeFilter {
  dateType: DateTypeOption;
  timePeriod: TimePeriodOption;
  /** Only set once somebody has chosen a period. */
  range?: DateRange;
}

export const startingTimeFilter = (): TimeFilter => ({
  dateType: dateApplicableOptions()[0],
  timePeriod: getCurrentQuarterLabel(getTimePeriodOptionsWithQuarters()),
});

/** How many choices differ from the defaults. */
export function countChoices({ dateType, timePeriod }: TimeFilter): number {
  const start = startingTimeFilter();
  return Number(dateType.key !== start.dateType.key) + Number(timePeriod.key !== start.timePeriod.key);
}
