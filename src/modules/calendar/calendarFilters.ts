import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { CalendarFilterOption } from './CalendarEntry';
import type { ManagerType, Reportee } from './requests';

const ACTIVE = 1;
export const ENROLLED = 'enrolledModules';
export const UPCOMING = 'upcomingModules';

interface CalendarFilterChoices {
  main: CalendarFilterOption[];
  /** By the id of the main option that opens them. */
  sub: Record<string, CalendarFilterOption[]>;
}

const nameOf = ({ firstName, lastName, userName }: Reportee) =>
  `${firstName ?? ''} ${lastName ?? ''}`.trim() || userName;

/** The two calendars that everybody can choose, and one for each kind of manager that the user is. */
export function buildCalendarFilters(
  managerTypes: ManagerType[],
  reportees: Reportee[],
): CalendarFilterChoices {
  const { calendar } = CurrentLanguage.Language;
  const main: CalendarFilterOption[] = [
    { id: ENROLLED, display: fillTerms(calendar.myEnrolledModules) },
    { id: UPCOMING, display: fillTerms(calendar.otherUpcomingModules) },
  ];
  const sub: CalendarFilterChoices['sub'] = {};
  const names = new Map(managerTypes.map((type) => [type.managerTypeId, type.managerTypeName]));
  for (const [managerTypeId, managerType] of [...names].sort(([first], [second]) => first - second)) {
    const people = reportees.filter(
      (one) => one.userStatus === ACTIVE && one.managerTypeId === managerTypeId,
    );
    if (people.length === 0) continue;
    const id = `managerType_${managerTypeId}`;
    const display = fillTerms(calendar.managerFilterPrefix, { managerType });
    main.push({ id, managerTypeId, display });
    sub[id] = [
      {
        id: `all_reportees_${managerTypeId}`,
        isAllReportees: true,
        managerTypeId,
        display: calendar.allReportees,
      },
      ...people.map((one) => ({
        id: `reportee_${one.userId}`,
        userId: one.userId,
        userName: one.userName,
        managerTypeId,
        display: nameOf(one),
      })),
    ];
  }
  return { main, sub };
}

/** The people whose calendar was chosen; by default the user themselves. */
export function getUserIdsFromSelectedFilters(
  subOptions: CalendarFilterOption[] = [],
  selected?: CalendarFilterOption,
): number[] {
  const chosen = selected?.isAllReportees ? subOptions : selected ? [selected] : [];
  const userIds = chosen.flatMap(({ userId }) => userId ?? []);
  return userIds.length > 0 ? userIds : [AppHelper.getAppUser().userId];
}
