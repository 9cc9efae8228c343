import { type ReactNode, useMemo } from 'react';
import { View } from 'react-native';
import { dayjs } from '../../core/dates/dayjs';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { CalendarDayMap } from './CalendarEntry';
import { type DayRow, DayRows } from './DayRows';
import { byStart, monthOf } from './days';
import { EmptyDays } from './EmptyDays';
import { MonthBar } from './MonthBar';

export interface CalendarModeProps {
  modules: CalendarDayMap;
  /** The chosen day, "2026-03-05"; its month is shown. */
  date: string;
  onDateChange: (date: string) => void;
  navigation: Navigation;
  showUserFullName?: boolean;
  /** Shown in place of the entries until they have loaded. */
  waiting?: ReactNode;
}

/**
 * The days of a month, each with the modules that the learner is enrolled in, then those that they could
 * enrol in.
 */
export function getDaySections(modules: CalendarDayMap, month: string): DayRow[] {
  const { calendar } = CurrentLanguage.Language;
  const days = [...modules].filter(([day, entries]) => monthOf(day) === month && entries.length > 0);
  days.sort(([first], [second]) => (first < second ? -1 : 1));
  return days.flatMap(([day, entries]) => [
    { key: day, kind: 'day' as const, day, title: dayjs(day).format('Do MMMM YYYY') },
    ...[false, true].flatMap((isUpcoming): DayRow[] => {
      const group = byStart(entries).filter(({ isUpcomingModule }) => isUpcomingModule === isUpcoming);
      if (group.length === 0) return [];
      const key = `${day}-${isUpcoming}`;
      const title = isUpcoming ? calendar.otherUpcomingModules : calendar.myEnrolledModules;
      return [
        { key, kind: 'group', title: fillTerms(title) },
        ...group.map((entry, index) => ({ key: `${key}-${index}`, kind: 'entry' as const, entry })),
      ];
    }),
  ]);
}

/** The entries of a month as a list, day by day. */
export function LearnerModulesListView(props: CalendarModeProps) {
  const { modules, date, onDateChange, waiting, ...list } = props;
  const month = monthOf(date);
  const rows = useMemo(() => getDaySections(modules, month), [modules, month]);
  return (
    <View style={styles.page}>
      <View style={styles.month}>
        <MonthBar date={date} onChange={onDateChange} />
      </View>
      {waiting ??
        (rows.length === 0 ? <EmptyDays /> : <DayRows key={month} {...list} rows={rows} date={date} />)}
    </View>
  );
}

const styles = AppStyleSheet.create({
  page: { flex: 1 },
  month: { backgroundColor: CurrentTheme.Theme.WHITE },
});
