import { DateFormatHelper } from '../core/dates/DateFormatHelper';
import { useNow } from './useNow';

const today = () => DateFormatHelper.formatDate();

/**
 * Today's date, such as "2026-03-05". Whatever shows "today" or "2 days ago" uses it to re-render on the next
 * day.
 */
export const useToday = (): string => useNow(today);
