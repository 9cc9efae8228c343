import { useRef } from 'react';
import { View } from 'react-native';
import { dayjs } from '../../core/dates/dayjs';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../../ui/AppText';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { OverlayModalBox } from '../../ui/dialogs/OverlayModalBox';
import { currentMonth, type Month, MonthPicker } from '../../ui/filters/MonthPicker';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { linesFor } from '../../ui/textScale';
import { addMonths, dayKey, monthOf } from './days';

const YEARS_AHEAD = 5;

/** The day to show when the calendar turns to a month: today in the current one, otherwise the first. */
const firstDayOf = (month: string) => (month === monthOf() ? dayKey() : `${month}-01`);

interface MonthBarProps {
  /** "2026-03-05" */
  date: string;
  onChange: (date: string) => void;
  /** Called by the arrows, which turn to the next or previous month by default. */
  step?: (direction: 1 | -1) => void;
}

/** Names the shown month and leads to another one, or back to today. */
export function MonthBar({ date, onChange, step }: MonthBarProps) {
  const picker = useRef<ModalBoxHandle>(null);
  const { calendar, common } = CurrentLanguage.Language;
  const shown = dayjs(date);
  const turn = step ?? ((direction) => onChange(firstDayOf(addMonths(monthOf(date), direction))));
  const choose = ({ year, month }: Month) => {
    picker.current?.close();
    onChange(firstDayOf(`${year}-${String(month).padStart(2, '0')}`));
  };
  const arrow = (direction: 1 | -1) => (
    <Touchable
      onPress={() => turn(direction)}
      accessibilityLabel={direction > 0 ? calendar.showLater : calendar.showEarlier}
      testID={direction > 0 ? 'calendar-later' : 'calendar-earlier'}
      style={[styles.arrow, direction < 0 && styles.backward]}
    >
      <AppImage
        fontIcon
        renderOnlyIcon
        directionSense
        source={ImageAssets.rightArrowSVG}
        size={16}
        tintColor={CurrentTheme.Theme.PRIMARYCOLOR}
      />
    </Touchable>
  );
  return (
    <View style={styles.bar}>
      <Touchable
        onPress={() => picker.current?.open()}
        accessibilityHint={calendar.selectMonth}
        testID="calendar-month"
        style={styles.month}
      >
        <AppText type={TextType.MBOLD} numberOfLines={linesFor(1)} style={styles.title}>
          {shown.format('MMMM YYYY')}
        </AppText>
      </Touchable>
      {date !== dayKey() && (
        <Touchable onPress={() => onChange(dayKey())} testID="calendar-today" style={styles.today}>
          <AppText type={TextType.SSEMIBOLD} style={styles.title}>
            {common.todayText}
          </AppText>
        </Touchable>
      )}
      {arrow(-1)}
      {arrow(1)}
      <OverlayModalBox ref={picker} position="center" backButtonClose backdropPressToClose style={styles.box}>
        <MonthPicker
          key={monthOf(date)}
          value={{ year: shown.year(), month: shown.month() + 1 }}
          maximum={{ year: currentMonth().year + YEARS_AHEAD, month: 12 }}
          onConfirm={choose}
          onCancel={() => picker.current?.close()}
        />
      </OverlayModalBox>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', paddingStart: 16, paddingEnd: 4 },
  month: { flex: 1, minHeight: 44, justifyContent: 'center' },
  title: { color: Theme.PRIMARYCOLOR },
  today: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 10 },
  arrow: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  backward: { transform: [{ rotate: '180deg' }] },
  box: { width: '88%', maxWidth: 420, borderRadius: 16 },
});
