import { dayjs } from '../../core/dates/dayjs';
import { isEmptyDate } from '../../core/dates/isEmptyDate';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { parseJson } from '../../core/lib/parseJson';
import { readNumeric, readRecords } from '../../core/lib/readValues';
import { Module } from '../../models/module/Module';
import { readUtcDate } from '../../models/readUtcDate';
import type { CalendarEntry } from './CalendarEntry';

const { SELFPACED, LIVE, CLASSROOM, TRAINING } = Module.ModuleTypes;

const anHour = (date: Date, count: number) => dayjs(date).add(count, 'hour').toDate();

/**
 * A training with only a start or an end gets a length of one hour. Without both, it starts at the current
 * hour.
 */
export function normalizeTrainingEntry(item: Record<string, any>): CalendarEntry {
  const [start, end] = [readUtcDate(item.startDate), readUtcDate(item.endDate)];
  const startDate = start ?? (end ? anHour(end, -1) : dayjs().startOf('hour').toDate());
  const endDate = end ?? anHour(startDate, 1);
  return {
    moduleId: item.requestId,
    moduleName: item.moduleName,
    moduleDescription: '',
    skillName: CurrentLanguage.Language.calendar.trainingModule,
    moduleType: TRAINING,
    moduleDate: startDate,
    startDate,
    endDate: new Date(Math.max(startDate.getTime(), endDate.getTime())),
    isUpcomingModule: false,
    isTrainingWorkflow: true,
  };
}

const getSafeJourneyModuleType = (type: unknown) => (type === LIVE || type === CLASSROOM ? type : SELFPACED);

function normalizeDripJourneyElement(journey: Record<string, any>, element: Record<string, any>) {
  const { elementId, elementName, elementDescription, moduleType, launchDate } = element;
  if (isEmptyDate(launchDate)) return [];
  return {
    moduleId: `${journey.journeyId}_${elementId}`,
    moduleName: elementName || journey.journeyName || CurrentLanguage.Language.calendar.journeyItem,
    moduleDescription: elementDescription || '',
    moduleType: getSafeJourneyModuleType(readNumeric(moduleType)),
    moduleDate: launchDate,
    skillName: journey.journeyName || CurrentLanguage.Language.calendar.dripJourney,
    isDripJourneyElement: true,
  };
}

/** The items of journeys that open on a certain day. */
export const readDripJourneys = (journeys: unknown) =>
  readRecords(journeys).flatMap((journey: Record<string, any>) => {
    const { elementList } = journey;
    const elements = typeof elementList === 'string' ? parseJson(elementList) : elementList;
    return readRecords(elements).flatMap((element) => normalizeDripJourneyElement(journey, element));
  });

/** Some of the items that a trainer teaches have their date only in `metaInformation`. */
export function normalizeTrainerCalendarItem(item: Record<string, any>): Record<string, any> {
  const { scheduledDate } = parseJson<Record<string, any>>(item.metaInformation) ?? {};
  if (!scheduledDate) return item;
  const orScheduled = (date: unknown) => (isEmptyDate(date) ? scheduledDate : date);
  return { ...item, publishDate: orScheduled(item.publishDate), moduleDate: orScheduled(item.moduleDate) };
}
