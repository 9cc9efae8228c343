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
  /** How many skills the current search finds in each category. */
  counts?: Record<string, number>;
}

/** A row of chips to pick one category of skills. It scrolls to the one selected at first. */
export function SkillCategoryChips({ names, selected, onSelect, counts = {} }: SkillCategoryChipsProps) {
  const row = useRef<ComponentRef<typeof ScrollView>>(null);
  const first = useRef(selected).current;
  const place = useRef<{ x: number; width: number }>(undefined);
  const contentWidth = useRef(0);
  const showFirst = () => {
    if (!place.current || !contentWidth.current) return;
    const { x, width } = place.current;
    // In right-to-left languages browsers count scroll offsets from the right edge, as negative numbers.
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
