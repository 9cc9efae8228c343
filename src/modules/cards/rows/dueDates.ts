import { dayjs } from '../../../core/dates/dayjs';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { readDate } from '../../../models/readDate';

export const DAY = 'Do MMM, YY';
export const dayAndTime = () => `${DAY} [${CurrentLanguage.Language.common.atTime}] hh:mm A`;

/** "Due in 3 days". Within the current month, today and tomorrow are named. */
export function getDueDateStatusDisplay(dueDate: unknown): string {
  const read = readDate(dueDate);
  if (!read) return '';
  const due = dayjs(read);
  const now = dayjs();
  const { dueTodayText, dueTomorrowText, dueDateText } = CurrentLanguage.Language.module;
  const nearTexts = [dueTodayText, dueTomorrowText];
  const near = due.isSame(now, 'month') ? nearTexts[due.date() - now.date()] : undefined;
  return fillTerms(near ?? dueDateText, {
    date: near ? due.format('LT') : due.fromNow(),
  });
}
