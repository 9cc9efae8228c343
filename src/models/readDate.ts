import { dayjs } from '../core/dates/dayjs';
import { isEmptyDate } from '../core/dates/isEmptyDate';

/** A record's date; null when it holds none that can be read. */
export function readDate(value: unknown): Date | null {
  const date = isEmptyDate(value) ? null : dayjs(value as string | Date);
  return date?.isValid() ? date.toDate() : null;
}
