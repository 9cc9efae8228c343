import {
  type DateRange,
  dateApplicableOptions,
  getCurrentQuarterLabel,
  getTimePeriodOptionsWithQuarters,
  TIME_PERIODS_KEY,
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

/** How many choices leave something out, including the period with which the page begins. */
export const countChoices = ({ dateType, timePeriod }: TimeFilter): number =>
  Number(dateType.key !== dateApplicableOptions()[0].key) +
  Number(timePeriod.key !== TIME_PERIODS_KEY.ALL_TIME);
