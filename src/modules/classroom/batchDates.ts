import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { dateText } from '../../models/dateText';

export const formatBatchDate = (value: unknown, format = 'MMM DD, Y hh:mm A') =>
  dateText(value, format, CurrentLanguage.Language.module.toBeAnnounced);

/** `text` has placeholders for both dates. */
export const formatBatchDates = (text: string, start: unknown, end: unknown) =>
  fillTerms(text, { startDate: formatBatchDate(start), endDate: formatBatchDate(end) });
