import { useMemo, useState } from 'react';
import { View } from 'react-native';
import { dayjs } from '../../core/dates/dayjs';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import type { CalendarDayMap } from './CalendarEntry';
import { DayRows } from './DayRows';
import { byStart, dayKey, monthOf } from './days';
import { EmptyDays } from './EmptyDays';
import { ExpandableCalendar } from './ExpandableCalendar';
import type { CalendarModeProps } from './LearnerModulesListView';

const rowsOf = (days: CalendarDayMap, month: string) =>
  [...days]
    .filter(([day]) => monthOf(day) === month)
    .sort(([first], [second]) => (first < second ? -1 : 1))
    .flatMap(([day, entries]) => [
      { key: day, kind: 'day' as const, day, title: dayjs(day).format('dddd, D MMMM') },
      ...byStart(entries).map((entry, index) => ({ key: `${day}-${index}`, kind: 'entry' as const, entry })),
    ]);

/** A week or month in which a day can be chosen, above the entries of the month. */
export function LearnerModulesCalendarView(props: CalendarModeProps) {
  const { modules, date, onDateChange, waiting, ...list } = props;
  // A chosen day without entries shows the empty view, as does today at the start. After turning to another
  // month, only a month without any entries does.
  const [chosen, setChosen] = useState({ day: date === dayKey() ? date : '', modules });
  const month = monthOf(date);
  const rows = useMemo(() => rowsOf(modules, month), [modules, month]);
  const isChosen = chosen.day === date && chosen.modules === modules;
  const isEmpty = isChosen ? !modules.get(date)?.length : rows.length === 0;
  const press = (day: string) => {
    setChosen({ day, modules });
    onDateChange(day);
  };
  const turn = (day: string) => {
    setChosen({ day: '', modules });
    onDateChange(day);
  };
  return (
    <View style={styles.page}>
      <ExpandableCalendar date={date} isMarked={(day) => modules.has(day)} onDayPress={press} onTurn={turn} />
      {waiting ?? (isEmpty ? <EmptyDays /> : <DayRows key={month} {...list} rows={rows} date={date} />)}
    </View>
  );
}

const styles = AppStyleSheet.create({ page: { flex: 1 } });
