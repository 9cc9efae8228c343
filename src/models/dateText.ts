import { DateFormatHelper } from '../core/dates/DateFormatHelper';
import { readDate } from './readDate';

/** A record's date in words; `otherwise` when it holds none that can be read. */
export function dateText(value: unknown, pattern: string, otherwise = ''): string {
  const date = readDate(value);
  return date ? DateFormatHelper.formatDate(date, pattern) : otherwise;
}
