import type { ConfigType } from 'dayjs';
import { DateFormatHelper } from '../../core/dates/DateFormatHelper';
import { inOwnTerms } from '../../core/languages/inOwnTerms';

export const formatBatchDate = (date: ConfigType) => DateFormatHelper.formatDate(date, 'MMM DD, Y hh:mm A');

/** `text` has places for both dates. */
export const formatBatchDates = (text: string, start: ConfigType, end: ConfigType) =>
  inOwnTerms(text, { startDate: formatBatchDate(start), endDate: formatBatchDate(end) });
