import { type ComponentRef, useRef } from 'react';
import { ScrollView } from 'react-native';
import { LocalesHelper } from '../core/languages/LocalesHelper';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { deviceInfo } from '../platform/device';
import { AppButton } from '../ui/AppButton';
import { TextType } from '../ui/AppText';
import { cardRow } from '../ui/lists/cardRow';

const INSET = 16;

interface SkillCategoryChipsProps {
  names: string[];
  selected: string | undefined;
  onSelect: (name: string) => void;
  /** What a search finds in each category; 0 is left out. */
  counts?: Record<string, number>;
}

/** Picks one category of skills. The one that is chosen at first comes into view by itself. */
export function SkillCategoryChips({ names, selected, onSelect, counts = {} }: SkillCategoryChipsProps) {
  const row = useRef<ComponentRef<typeof ScrollView>>(null);
  const first = useRef(selected).current;
  const place = useRef<{ x: number; width: number }>(undefined);
  const contentWidth = useRef(0);
  const showFirst = () => {
    if (!place.current || !contentWidth.current) return;
    const { x, width } = place.current;
    // From right to left, browsers count from the right into negative numbers.
    const isMirrored = deviceInfo.isBrowser && LocalesHelper.isRTL();
    const offset = isMirrored ? x + width + INSET - contentWidth.current : x - INSET;
    row.current?.scrollTo({ x: offset, animated: false });
  };
  const { PRIMARYCOLOR, NOT_STARTED_TAG, WHITE, MYSKILLGREY } = CurrentTheme.Theme;
  return (
    <ScrollView
      ref={row}
      horizontal
      {...cardRow}
      accessibilityRole="tablist"
      onContentSizeChange={(width) => {
        contentWidth.current = width;
        showFirst();
      }}
      style={styles.row}
      contentContainerStyle={styles.chips}
    >
      {names.map((name) => {
        const isSelected = name === selected;
        return (
          <AppButton
            key={name}
            buttonNeutral
            title={counts[name] ? `${name} (${counts[name]})` : name}
            textType={TextType.SBOLD}
            numberOfLines={1}
            accessibilityRole="tab"
            aria-selected={isSelected}
            onPress={() => onSelect(name)}
            onLayout={({ nativeEvent }) => {
              if (name !== first) return;
              place.current = nativeEvent.layout;
              showFirst();
            }}
            containerStyle={[styles.chip, { backgroundColor: isSelected ? PRIMARYCOLOR : NOT_STARTED_TAG }]}
            textStyle={{ color: isSelected ? WHITE : MYSKILLGREY }}
            testID={`skill-category-${name}`}
          />
        );
      })}
    </ScrollView>
  );
}

const styles = AppStyleSheet.create({
  row: { flexGrow: 0, flexShrink: 0 },
  chips: { gap: 10, paddingHorizontal: INSET, paddingVertical: 8 },
  chip: {
    height: 35,
    minHeight: 35,
    paddingHorizontal: 16,
    borderRadius: 18,
    elevation: 0,
    shadowOpacity: 0,
  },
});
