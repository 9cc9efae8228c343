import { useEffect, useRef } from 'react';
import { View } from 'react-native';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import { List, type ListRef } from '../../ui/lists/List';
import { linesFor } from '../../ui/textScale';
import type { CalendarEntry } from './CalendarEntry';
import { CalendarItem } from './CalendarItem';

export type DayRow = { key: string } & (
  | { kind: 'day'; day: string; title: string }
  | { kind: 'group'; title: string }
  | { kind: 'entry'; entry: CalendarEntry }
);

interface DayRowsProps {
  rows: DayRow[];
  navigation: Navigation;
  showUserFullName?: boolean;
  /** The list scrolls to this day, or to the next one that has entries. */
  date?: string;
}

/** Days with their entries, one below the other. */
export function DayRows({ rows, navigation, showUserFullName, date = '' }: DayRowsProps) {
  const list = useRef<ListRef<DayRow>>(null);
  const index = rows.findIndex((row) => row.kind === 'day' && row.day >= date);
  const shown = useRef(index);
  useEffect(() => {
    if (index >= 0 && index !== shown.current) void list.current?.scrollToIndex({ index, animated: true });
    shown.current = index;
  }, [index]);
  return (
    <List
      ref={list}
      items={rows}
      initialScrollIndex={Math.max(0, index)}
      keyExtractor={({ key }) => key}
      getItemType={({ kind }) => kind}
      contentContainerStyle={styles.content}
      renderItem={({ item }) =>
        item.kind === 'entry' ? (
          <CalendarItem module={item.entry} navigation={navigation} showUserFullName={showUserFullName} />
        ) : (
          <View style={item.kind === 'day' ? styles.day : styles.group}>
            <AppText
              type={item.kind === 'day' ? TextType.BOLD : TextType.SBOLD}
              numberOfLines={linesFor(1)}
              accessibilityRole="header"
            >
              {item.title}
            </AppText>
          </View>
        )
      }
    />
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  content: { paddingBottom: 24 },
  day: { marginBottom: 10, paddingHorizontal: 16, paddingVertical: 8, backgroundColor: Theme.BORDER2 },
  group: { paddingHorizontal: 16, paddingBottom: 8 },
});
