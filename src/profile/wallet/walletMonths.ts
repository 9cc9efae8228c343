import { dayjs } from '../../core/dates/dayjs';
import { readDate } from '../../models/readDate';

export interface WalletMonth {
  id: string;
  display: string;
  fromDate: string;
  toDate: string;
}

const DAY = 'YYYY-MM-DD';

function monthAt(first: ReturnType<typeof dayjs>): WalletMonth {
  const fromDate = first.format(DAY);
  return {
    id: fromDate,
    display: first.format('MMMM YYYY'),
    fromDate,
    toDate: first.endOf('month').format(DAY),
  };
}

export const currentMonth = () => monthAt(dayjs().startOf('month'));

/** The months from the first transaction until now, oldest first. Empty if the date can't be read. */
export function getMonthsBetweenFromDates(firstTransactionDate?: string | null): WalletMonth[] {
  const first = readDate(firstTransactionDate);
  if (!first) return [];
  const start = dayjs(first).startOf('month');
  const count = dayjs().startOf('month').diff(start, 'month') + 1;
  return Array.from({ length: Math.max(0, count) }, (_, index) => monthAt(start.add(index, 'month')));
}
