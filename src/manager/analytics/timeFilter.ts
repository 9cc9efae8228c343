import {
  type DateRange,
  dateApplicableOptions,
  getCurrentQuarterLabel,
  getTimePeriodOptionsWithQuarters,
  type TimePeriodOption,
} from '../timePeriods';

export type DateTypeOption = ReturnType<typeof dateApplicableOptions>[number];

/** Which modules the figures are about. */
export interface TimeFilter {
  dateType: DateTypeOption;
  timePeriod: TimePeriodOption;
  /** Once somebody has chosen one. */
  range?: DateRange;
}

export const startingTimeFilter = (): TimeFilter => ({
  dateType: dateApplicableOptions()[0],
  timePeriod: getCurrentQuarterLabel(getTimePeriodOptionsWithQuarters()),
});

/** How many choices differ from those at the start. */
export function countChoices({ dateType, timePeriod }: TimeFilter): number {
  const start = startingTimeFilter();
  return Number(dateType.key !== start.dateType.key) + Number(timePeriod.key !== start.timePeriod.key);
}
