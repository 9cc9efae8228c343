import { dayjs } from '../../core/dates/dayjs';

/** "2 hours ago"; the server's times are UTC, also where they do not say so. */
export const timeFromNow = (date: string | Date | null | undefined): string =>
  date ? dayjs.utc(date).fromNow() : '';
