import { dayjs } from '../../core/dates/dayjs';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { Module } from '../../models/module/Module';
import type { CalendarEntry } from './CalendarEntry';
import { dayKey } from './days';

const { LIVE, CLASSROOM } = Module.ModuleTypes;

const format = (date: Date) => dayjs(date).format('hh:mm A');

function dayPart(text: string | undefined): string {
  const parts: Record<string, string> = CurrentLanguage.Language.calendar.dayParts;
  return text ? (parts[text] ?? text) : '';
}

/** The time of an entry, on two lines if it has an end. */
export function getTimeText(entry: CalendarEntry): string {
  const { moduleType, moduleDate, startDate, endDate, batchInfo } = entry;
  const hasSpan = startDate && endDate && (moduleType === LIVE || (moduleType === CLASSROOM && batchInfo));
  if (!hasSpan) return format(moduleDate);
  const isTill = entry.startDateText === 'Till';
  const runsOn = !isTill && dayKey(endDate) > dayKey(startDate);
  const time = format(endDate);
  const end = runsOn ? fillTerms(CurrentLanguage.Language.calendar.nextDay, { time }) : time;
  const [first, last] = [dayPart(entry.startDateText), dayPart(entry.endDateText)];
  if (moduleType === LIVE || (!first && !last)) return `${format(startDate)}-\n${end}`;
  return `${first || format(startDate)}\n${last || end}`;
}
