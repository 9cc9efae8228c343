import { useState } from 'react';
import { View } from 'react-native';
import { dayjs } from '../../core/dates/dayjs';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../../ui/AppText';
import { DatePickerModal } from '../../ui/dialogs/DatePickerModal';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { textScale } from '../../ui/textScale';
import type { Period } from './requests';

type Bound = keyof Period;

const bounds: Bound[] = ['from', 'to'];
const icon = { fontIcon: true, renderOnlyIcon: true } as const;

export const lastMonth = (): Period => ({ from: dayjs().subtract(1, 'month'), to: dayjs() });

interface RangeSelectionViewProps {
  period: Period;
  onChange: (period: Period) => void;
}

/** Two boxes to choose the first and the last day of a report. They show only the months. */
export function RangeSelectionView({ period, onChange }: RangeSelectionViewProps) {
  const [edited, setEdited] = useState<Bound | null>(null);
  const { fromMonth, toMonth } = CurrentLanguage.Language.peopleAnalytics;
  const labels = { from: fromMonth, to: toMonth };
  const color = CurrentTheme.Theme.PRIMARYCOLOR;
  const isFirst = edited === 'from';
  return (
    <View style={styles.bar}>
      {bounds.map((bound) => {
        const month = period[bound].format("MMMM' YY");
        return (
          <View key={bound} style={styles.bound}>
            <AppText type={TextType.SBOLD} style={styles.label}>
              {labels[bound]}
            </AppText>
            <Touchable
              onPress={() => setEdited(bound)}
              accessibilityLabel={`${labels[bound]}: ${period[bound].format('LL')}`}
              style={styles.box}
              testID={`period-${bound}`}
            >
              <AppImage {...icon} source={ImageAssets.calendarView} size={18} tintColor={color} />
              <AppText type={TextType.SNORMAL} numberOfLines={1} style={styles.month}>
                {month}
              </AppText>
              <View>
                <AppImage {...icon} source={ImageAssets.upArrowSVG} size={10} tintColor={color} />
                <AppImage {...icon} source={ImageAssets.downArrowSVG} size={10} tintColor={color} />
              </View>
            </Touchable>
          </View>
        );
      })}
      <DatePickerModal
        isVisible={edited !== null}
        value={edited && period[edited].toDate()}
        minimumDate={isFirst ? new Date(1970, 0, 1) : period.from.toDate()}
        maximumDate={isFirst ? period.to.toDate() : new Date()}
        onCancel={() => setEdited(null)}
        onConfirm={(day) => {
          setEdited(null);
          // On phones, the picker returns the new day with the time of day of the old one.
          if (edited) onChange({ ...period, [edited]: dayjs(day).startOf('day') });
        }}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  bar: { flexDirection: 'row', flexWrap: 'wrap', gap: 16, padding: 16, backgroundColor: Theme.WHITE },
  bound: { flexGrow: 1, flexShrink: 1, flexBasis: 130 * textScale(), gap: 6 },
  label: { color: Theme.TEXTCOLOR },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 44,
    paddingHorizontal: 8,
    borderRadius: 8,
    borderWidth: 1,
    borderColor: Theme.LIGHTGREY,
  },
  month: { flex: 1, color: Theme.TEXTCOLOR },
});
