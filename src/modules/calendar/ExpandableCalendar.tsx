import { type ComponentRef, memo, useEffect, useRef, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { dayjs } from '../../core/dates/dayjs';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import { Touchable } from '../../ui/Touchable';
import { useStableCallback } from '../../ui/useStableCallback';
import { useToday } from '../../ui/useToday';
import { dayKey, monthOf } from './days';
import { MonthBar } from './MonthBar';

const WEEK = [0, 1, 2, 3, 4, 5, 6];
const ROW_HEIGHT = 44;

/** The Monday on or before a day. */
const mondayOf = (day: string) => dayjs(day).subtract((dayjs(day).day() + 6) % 7, 'day');

/** The weeks that a month touches, each as a list of days. */
function weeksOf(month: string): string[][] {
  const first = mondayOf(`${month}-01`);
  const weeks = WEEK.map((week) => WEEK.map((day) => dayKey(first.add(week * 7 + day, 'day').toDate())));
  return weeks.filter((days) => days.some((day) => monthOf(day) === month));
}

interface DayProps {
  day: string;
  isToday: boolean;
  isSelected: boolean;
  isMarked: boolean;
  isOutside: boolean;
  onPress: (day: string) => void;
}

const Day = memo(function Day({ day, isToday, isSelected, isMarked, isOutside, onPress }: DayProps) {
  const { PRIMARYCOLOR, TEXTCOLOR, TEXTCOLORTWO, WHITE } = CurrentTheme.Theme;
  const textColor = isOutside ? TEXTCOLORTWO : TEXTCOLOR;
  const color = isSelected ? WHITE : isToday ? PRIMARYCOLOR : textColor;
  return (
    <Touchable
      onPress={() => onPress(day)}
      accessibilityLabel={dayjs(day).format('dddd D MMMM')}
      aria-selected={isSelected}
      testID={`day-${day}`}
      style={styles.cell}
    >
      <View style={[styles.day, isSelected && styles.selected]}>
        <AppText type={isToday ? TextType.BOLD : TextType.NORMAL} lineHeight={18} style={{ color }}>
          {dayjs(day).date()}
        </AppText>
        <View style={[styles.dot, isMarked && { backgroundColor: color }]} />
      </View>
    </Touchable>
  );
});

interface ExpandableCalendarProps {
  date: string;
  isMarked: (day: string) => boolean;
  onDayPress: (day: string) => void;
  /** Called when the user turns to another week or month without choosing a day. */
  onTurn: (day: string) => void;
}

/** Shows one week, and opens to the whole month. */
export function ExpandableCalendar({ date, isMarked, onDayPress, onTurn }: ExpandableCalendarProps) {
  const [isOpen, setOpen] = useState(false);
  const today = useToday();
  const pressDay = useStableCallback(onDayPress);
  const monday = mondayOf(date);
  const week = WEEK.map((day) => dayKey(monday.add(day, 'day').toDate()));
  const turnWeek = (direction: 1 | -1) =>
    onTurn(
      dayKey(
        dayjs(date)
          .add(direction * 7, 'day')
          .toDate(),
      ),
    );
  const month = monthOf(date);
  const weeks = isOpen ? weeksOf(month) : [week];
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const room = useRef(ROW_HEIGHT);
  const offset = useRef(0);
  /** In a low window, only a part of the month can be seen: it has to be the one with the chosen day. */
  const showChosenWeek = () => {
    const start = weeks.findIndex((days) => days.includes(date)) * ROW_HEIGHT;
    const nearest = Math.min(start, Math.max(offset.current, start + ROW_HEIGHT - room.current));
    // Without this limit, iOS scrolls beyond the end.
    const end = Math.max(weeks.length * ROW_HEIGHT - room.current, 0);
    scroller.current?.scrollTo({ y: Math.min(nearest, end), animated: false });
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: scrolls only when another day is chosen
  useEffect(showChosenWeek, [date]);
  const { calendar } = CurrentLanguage.Language;
  return (
    <View style={styles.calendar}>
      <MonthBar date={date} onChange={onTurn} step={isOpen ? undefined : turnWeek} />
      <View style={styles.week}>
        {week.map((day) => (
          <AppText key={day} type={TextType.XSNORMAL} numberOfLines={1} style={styles.weekday}>
            {dayjs(day).format('dd')}
          </AppText>
        ))}
      </View>
      {/* If two areas took a tap on the status bar, iPhones would scroll neither to its top. */}
      <ScrollView
        ref={scroller}
        bounces={false}
        scrollsToTop={false}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => {
          offset.current = nativeEvent.contentOffset.y;
        }}
        onLayout={({ nativeEvent }) => {
          room.current = nativeEvent.layout.height;
          showChosenWeek();
        }}
        style={styles.weeks}
      >
        {weeks.map((days) => (
          <View key={days[0]} style={styles.week}>
            {days.map((day) => (
              <Day
                key={day}
                day={day}
                isToday={day === today}
                isSelected={day === date}
                isMarked={isMarked(day)}
                isOutside={monthOf(day) !== month}
                onPress={pressDay}
              />
            ))}
          </View>
        ))}
      </ScrollView>
      <Touchable
        onPress={() => setOpen(!isOpen)}
        accessibilityLabel={isOpen ? calendar.showWeek : calendar.showMonth}
        aria-expanded={isOpen}
        testID="calendar-knob"
        style={styles.knobArea}
      >
        <View style={styles.knob} />
      </Touchable>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  // On a phone in landscape, the entries below need some room, too.
  calendar: {
    maxHeight: '75%',
    backgroundColor: Theme.WHITE,
    borderBottomWidth: 1,
    borderColor: Theme.BORDER2,
  },
  weeks: { flexGrow: 0, flexShrink: 1 },
  week: { flexDirection: 'row', paddingHorizontal: 8 },
  weekday: { flex: 1, textAlign: 'center', color: Theme.TEXTCOLORTWO },
  cell: { flex: 1, height: ROW_HEIGHT, alignItems: 'center', paddingVertical: 2 },
  day: {
    width: 40,
    height: 40,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    paddingTop: 4,
  },
  selected: { backgroundColor: Theme.PRIMARYCOLOR },
  dot: { width: 5, height: 5, marginTop: 2, borderRadius: 3 },
  knobArea: { height: 24, alignItems: 'center', justifyContent: 'center' },
  knob: { width: 44, height: 5, borderRadius: 3, backgroundColor: Theme.KNOB_COLOR },
});
