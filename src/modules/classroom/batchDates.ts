import { DateFormatHelper } from '../../core/dates/DateFormatHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { readDate } from '../../models/readDate';

export function formatBatchDate(value: unknown, format = 'MMM DD, Y hh:mm A'): string {
  const date = readDate(value);
  return date ? DateFormatHelper.formatDate(date, format) : CurrentLanguage.Language.module.toBeAnnounced;
}

/** `text` has placeholders for both dates. */
export const formatBatchDates = (text: string, start: unknown, end: unknown) =>
  fillTerms(text, { startDate: formatBatchDate(start), endDate: formatBatchDate(end) });
