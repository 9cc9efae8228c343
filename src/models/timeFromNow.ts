import { timeAgo } from '../core/dates/timeAgo';
import { readUtcDate } from './readUtcDate';

/** "2 hours ago"; the server's times are UTC, even if they don't say so. */
export function timeFromNow(date: string | Date | null | undefined): string {
  const read = readUtcDate(date);
  return read ? timeAgo(read) : '';
}
