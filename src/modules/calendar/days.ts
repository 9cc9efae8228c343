import { dayjs } from '../../core/dates/dayjs';
import { parseJson } from '../../core/lib/parseJson';
import { readNumeric } from '../../core/lib/readValues';
import { Module } from '../../models/module/Module';
import { readUtcDate } from '../../models/readUtcDate';
import type { CalendarDateRange, CalendarDayMap, CalendarEntry } from './CalendarEntry';

const { SELFPACED, LIVE, CLASSROOM } = Module.ModuleTypes;

/** The most days that one entry can fill: without a real end, it would fill the calendar forever. */
const MAX_DAYS = 366;

export const dayKey = (date?: Date | string) => dayjs(date).format('YYYY-MM-DD');
/** "2026-03", of a day or a moment. */
export const monthOf = (date?: Date | string) => dayjs(date).format('YYYY-MM');
export const addMonths = (month: string, count: number) => monthOf(dayjs(month).add(count, 'month').toDate());

type Span = Required<Pick<CalendarEntry, 'startDate' | 'endDate'>>;

/** The time of a session is read as local time unless it names a time zone. */
function sessionSpan({ metaInformation, moduleDate }: CalendarEntry): Span {
  const { scheduledDate, sessionDuration } = parseJson<Record<string, any>>(metaInformation) ?? {};
  const start = dayjs(scheduledDate ?? Number.NaN);
  if (!start.isValid()) return { startDate: moduleDate, endDate: moduleDate };
  return {
    startDate: start.toDate(),
    endDate: start.add(Number(sessionDuration) || 0, 'minute').toDate(),
  };
}

function spanOf(entry: CalendarEntry): Span | undefined {
  const { moduleType, moduleDate, batchInfo } = entry;
  if (moduleType === LIVE) return sessionSpan(entry);
  if (moduleType !== SELFPACED && moduleType !== CLASSROOM) return undefined;
  const batch = moduleType === CLASSROOM ? batchInfo : undefined;
  const startDate = readUtcDate(batch?.batchStartDate) ?? moduleDate;
  return { startDate, endDate: readUtcDate(batch?.batchEndDate) ?? startDate };
}

/** Puts each entry on every local day that it touches. */
export function groupModulesByModuleDuration(entries: CalendarEntry[]): CalendarDayMap {
  const days = new Map<string, CalendarEntry[]>();
  const add = (day: string, entry: CalendarEntry) => days.set(day, [...(days.get(day) ?? []), entry]);
  for (const entry of entries) {
    const [first, last] = [dayKey(entry.startDate), dayKey(entry.endDate)];
    if (first === last) add(first, { ...entry });
    for (let number = 0; first < last && number < MAX_DAYS; number++) {
      const day = dayKey(dayjs(first).add(number, 'day').toDate());
      if (day > last) break;
      const [startDateText, endDateText] =
        day === first ? ['', 'Onwards'] : day === last ? ['Till', ''] : ['Whole', 'Day'];
      add(day, { ...entry, startDateText, endDateText });
    }
  }
  return days;
}

const startOf = ({ startDate, moduleDate }: CalendarEntry) => (startDate ?? moduleDate).getTime();

/** A day's entries in the order in which they begin. */
export const byStart = (entries: readonly CalendarEntry[]) =>
  [...entries].sort((first, second) => startOf(first) - startOf(second));

/** Turns module records into calendar entries by day. Types of modules that have no time are left out. */
export function setModuleDurationBasedOnModuleType(
  items: Record<string, any>[],
  isUpcomingModule: boolean,
): CalendarDayMap {
  const entries = items.flatMap((item): CalendarEntry[] => {
    const entry = {
      ...item,
      userFullName: item.userFullName ?? '',
      moduleType: readNumeric(item.moduleType),
      // The same for every reply: otherwise, each one would list a module without a date again.
      moduleDate: readUtcDate(item.moduleDate) ?? dayjs().startOf('day').toDate(),
      isUpcomingModule,
    } as CalendarEntry;
    const span = spanOf(entry);
    return span ? [{ ...entry, ...span }] : [];
  });
  return groupModulesByModuleDuration(entries);
}

/**
 * Equal for entries that are the same. A class at the turn of a month comes with both months, but is listed
 * once; a class that two people take is listed twice.
 */
const identityOf = ({ moduleId, moduleType, userId, userFullName, batchInfo, startDate }: CalendarEntry) =>
  [moduleId, moduleType, userId, userFullName, batchInfo?.batchName, startDate?.getTime()].join('|');

export function combineDateGroupedModules(maps: CalendarDayMap[]): CalendarDayMap {
  const days = new Map<string, Map<string, CalendarEntry>>();
  for (const [day, entries] of maps.flatMap((map) => [...map])) {
    const known = days.get(day) ?? new Map<string, CalendarEntry>();
    for (const entry of entries) known.set(identityOf(entry), entry);
    days.set(day, known);
  }
  return new Map([...days].map(([day, entries]) => [day, [...entries.values()]]));
}

/**
 * The months that still have to be requested, of the given one and its neighbours. Without gaps, so that one
 * request can load them.
 */
export function missingMonths(month: string, asked: ReadonlySet<string>): string[] {
  const around = [-1, 0, 1].map((step) => addMonths(month, step));
  const isMissing = (one: string) => !asked.has(one);
  const first = around.findIndex(isMissing);
  return first < 0 ? [] : around.slice(first, around.findLastIndex(isMissing) + 1);
}

/** From the start of the first month to the end of the last, in the device's time zone. */
export const rangeOf = (months: string[]): CalendarDateRange => ({
  startDate: dayjs(months[0]).startOf('month').toISOString(),
  endDate: dayjs(months.at(-1)).endOf('month').toISOString(),
});
