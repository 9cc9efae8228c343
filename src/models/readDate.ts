import { dayjs } from '../core/dates/dayjs';

/** A record's date; null when it holds none that can be read. */
export function readDate(value: unknown): Date | null {
  const date = value ? dayjs(value as string | Date) : null;
  return date?.isValid() ? date.toDate() : null;
}
