import { type ComponentRef, useEffect, useRef } from 'react';
import { ScrollView, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { Utilities } from '../../core/utilities/Utilities';
import { AppText, TextType } from '../AppText';
import { Touchable } from '../Touchable';
import { textScale } from '../textScale';
import type { FilterCategory } from './FilterCategory';

export const FILTER_ITEM_HEIGHT = 50 * Math.min(textScale(), 1.5);

interface FilterCategoryListProps {
  categories: FilterCategory[];
  current: number;
  onSelect: (index: number) => void;
}

function titleOf({ id, fieldName }: FilterCategory): string {
  const titles: Record<string, string> = CurrentLanguage.Language.contentCollection.filters;
  return (id && titles[id]) || Utilities.capitalizeFirstLetter(fieldName ?? '');
}

/** The left column of the filter panel, with the categories. */
export function FilterCategoryList({ categories, current, onSelect }: FilterCategoryListProps) {
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const height = useRef(0);
  useEffect(() => {
    const rowsAbove = categories.slice(0, current).filter(({ isHidden }) => !isHidden).length;
    const middle = (rowsAbove + 0.5) * FILTER_ITEM_HEIGHT - height.current / 2;
    scroller.current?.scrollTo({ y: current > 2 ? Math.max(0, middle) : 0, animated: true });
  }, [categories, current]);
  return (
    <ScrollView
      ref={scroller}
      bounces={false}
      keyboardShouldPersistTaps="handled"
      onLayout={({ nativeEvent }) => {
        height.current = nativeEvent.layout.height;
      }}
      style={styles.column}
      accessibilityRole="tablist"
    >
      {categories.map((category, index) => {
        const isCurrent = index === current;
        const hasSelection = category.options.some(({ isSelected }) => isSelected);
        if (category.isHidden) return null;
        return (
          <Touchable
            key={`${category.key}-${index}`}
            onPress={() => onSelect(index)}
            accessibilityRole="tab"
            aria-selected={isCurrent}
            style={[styles.row, isCurrent && styles.current]}
          >
            <View style={[styles.mark, isCurrent && styles.currentMark]} />
            <AppText type={TextType.SSEMIBOLD} numberOfLines={2} style={styles.title}>
              {titleOf(category)}
            </AppText>
            {hasSelection && <View testID="has-selection" style={styles.dot} />}
          </Touchable>
        );
      })}
    </ScrollView>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  column: { flexGrow: 0, width: '38%', backgroundColor: Theme.BACKGROUNDCOLOR },
  row: { flexDirection: 'row', alignItems: 'center', height: FILTER_ITEM_HEIGHT, paddingEnd: 10 },
  current: { backgroundColor: Theme.WHITE },
  mark: { width: 4, height: '100%', marginEnd: 10 },
  currentMark: { backgroundColor: Theme.ACCENTCOLOR },
  title: { flex: 1, color: Theme.TEXTCOLOR },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: Theme.ACCENTCOLOR },
});
