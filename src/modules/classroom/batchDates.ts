import { DateFormatHelper } from '../../core/dates/DateFormatHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { inOwnTerms } from '../../core/languages/inOwnTerms';
import { readDate } from '../../models/readDate';

export function formatBatchDate(value: unknown): string {
  const date = readDate(value);
  return date
    ? DateFormatHelper.formatDate(date, 'MMM DD, Y hh:mm A')
    : CurrentLanguage.Language.module.toBeAnnounced;
}

/** `text` has places for both dates. */
export const formatBatchDates = (text: string, start: unknown, end: unknown) =>
  inOwnTerms(text, { startDate: formatBatchDate(start), endDate: formatBatchDate(end) });
