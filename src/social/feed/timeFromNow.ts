import { dayjs } from '../../core/dates/dayjs';
import { timeAgo } from '../../core/dates/timeAgo';

/** "2 hours ago"; the server's times are UTC, also where they do not say so. */
export const timeFromNow = (date: string | Date | null | undefined): string =>
  date ? timeAgo(dayjs.utc(date)) : '';
