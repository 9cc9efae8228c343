import { dayjs } from '../core/dates/dayjs';
import { isEmptyDate } from '../core/dates/isEmptyDate';
import { readDate } from './readDate';

/** The same as `readDate` for the dates that servers send in UTC without saying so. */
export const readUtcDate = (value: unknown): Date | null =>
  isEmptyDate(value) ? null : readDate(dayjs.utc(value as string | Date).toDate());
