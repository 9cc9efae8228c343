import { useState } from 'react';
import { View } from 'react-native';
import { dayjs } from '../../core/dates/dayjs';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppButton } from '../AppButton';
import { AppText, TextType } from '../AppText';
import { AppImage } from '../pictures/AppImage';
import { Touchable } from '../Touchable';

/** Month from 1 to 12. */
export interface Month {
  year: number;
  month: number;
}

/** Months in one count, so that they can be compared. */
const monthNumber = ({ year, month }: Month) => year * 12 + month;

export const currentMonth = (): Month => ({ year: dayjs().year(), month: dayjs().month() + 1 });

const nameOf = (month: number) => dayjs(new Date(2000, month - 1, 1)).format('MMM');

interface YearArrowProps {
  isBackward?: boolean;
  year: number;
  isOff: boolean;
  onPress: (year: number) => void;
}

const YearArrow = ({ isBackward, year, isOff, onPress }: YearArrowProps) => (
  <Touchable
    disabled={isOff}
    onPress={() => onPress(year)}
    accessibilityLabel={String(year)}
    style={[styles.arrow, isBackward && styles.backward, isOff && styles.off]}
  >
    <AppImage source={ImageAssets.rightArrowSVG} fontIcon renderOnlyIcon directionSense size={18} />
  </Touchable>
);

interface MonthPickerProps {
  value: Month;
  minimum?: Month;
  maximum: Month;
  onConfirm: (month: Month) => void;
  onCancel: () => void;
}

/** A year with its twelve months. */
export function MonthPicker({ value, minimum, maximum, onConfirm, onCancel }: MonthPickerProps) {
  const [chosen, setChosen] = useState(value);
  const [year, setYear] = useState(value.year);
  const isAllowed = (month: Month) =>
    monthNumber(month) <= monthNumber(maximum) && (!minimum || monthNumber(month) >= monthNumber(minimum));
  const { common } = CurrentLanguage.Language;
  return (
    <View style={styles.picker}>
      <View style={styles.years}>
        <YearArrow
          isBackward
          year={year - 1}
          isOff={minimum !== undefined && year <= minimum.year}
          onPress={setYear}
        />
        <AppText type={TextType.BOLD}>{String(year)}</AppText>
        <YearArrow year={year + 1} isOff={year >= maximum.year} onPress={setYear} />
      </View>
      <View style={styles.months}>
        {Array.from({ length: 12 }, (_, index) => ({ year, month: index + 1 })).map((month) => {
          const isChosen = monthNumber(month) === monthNumber(chosen);
          const isOff = !isAllowed(month);
          return (
            <Touchable
              key={month.month}
              disabled={isOff}
              onPress={() => setChosen(month)}
              accessibilityRole="radio"
              aria-checked={isChosen}
              style={[styles.month, isChosen && styles.chosen, isOff && styles.off]}
            >
              <AppText type={TextType.SMEDIUM} style={isChosen && styles.chosenText}>
                {nameOf(month.month)}
              </AppText>
            </Touchable>
          );
        })}
      </View>
      <View style={styles.buttons}>
        <AppButton
          buttonNeutral
          title={common.cancelText}
          containerStyle={styles.cancel}
          textStyle={styles.cancelText}
          onPress={onCancel}
        />
        <AppButton
          buttonNeutral
          title={common.confirm}
          disabled={!isAllowed(chosen)}
          onPress={() => onConfirm(chosen)}
        />
      </View>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  picker: { padding: 16, gap: 12 },
  years: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  arrow: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  backward: { transform: [{ rotate: '180deg' }] },
  months: { flexDirection: 'row', flexWrap: 'wrap' },
  month: { width: '25%', height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 8 },
  chosen: { backgroundColor: Theme.PRIMARYCOLOR },
  chosenText: { color: Theme.WHITE },
  off: { opacity: 0.3 },
  cancel: { backgroundColor: Theme.WHITE, shadowOpacity: 0, elevation: 0 },
  cancelText: { color: Theme.PRIMARYCOLOR },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: 8 },
});
