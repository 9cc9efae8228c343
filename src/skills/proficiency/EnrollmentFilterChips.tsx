import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppButton } from '../../ui/AppButton';
import { TextType } from '../../ui/AppText';
import { EnrollmentFilter } from './enrollments';

interface EnrollmentFilterChipsProps {
  selected: EnrollmentFilter | null;
  /** Gets null when the selected chip is pressed again. */
  onChange: (filter: EnrollmentFilter | null) => void;
}

const TICK = '#3AB876';

export function EnrollmentFilterChips({ selected, onChange }: EnrollmentFilterChipsProps) {
  const { filter, common } = CurrentLanguage.Language;
  const chips = [
    [EnrollmentFilter.ALL, filter.allText],
    [EnrollmentFilter.COMPLETED, common.completedText],
    [EnrollmentFilter.INPROGRESS, filter.inProgressText],
  ] as const;
  return (
    <View style={styles.row}>
      {chips.map(([value, title]) => {
        const isSelected = value === selected;
        return (
          <AppButton
            key={value}
            buttonNeutral
            title={title}
            onPress={() => onChange(isSelected ? null : value)}
            aria-selected={isSelected}
            image={isSelected ? ImageAssets.tickSVG2 : undefined}
            fontIcon
            size={18}
            tintColor={TICK}
            textType={TextType.SMEDIUM}
            textStyle={isSelected ? styles.selectedText : styles.text}
            containerStyle={[styles.chip, isSelected && styles.selected]}
          />
        );
      })}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, paddingHorizontal: 16, paddingVertical: 12 },
  chip: {
    minHeight: 34,
    paddingHorizontal: 12,
    borderRadius: 17,
    backgroundColor: '#F0F0F0',
    elevation: 0,
    shadowOpacity: 0,
  },
  selected: { backgroundColor: AppHelper.addAlphaToColor(Theme.PRIMARYCOLOR, 0.12) },
  text: { color: '#6B6B6B' },
  selectedText: { color: Theme.PRIMARYCOLOR },
});
