import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { dayjs } from '../../core/dates/dayjs';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppButton } from '../AppButton';
import { AppText, TextType } from '../AppText';
import { AppAlert } from '../dialogs/AppAlert';
import type { ModalBoxHandle } from '../dialogs/AppModalBox';
import { OverlayModalBox } from '../dialogs/OverlayModalBox';
import type { FilterCategoryOption } from './FilterCategory';
import { currentMonth, type Month, MonthPicker } from './MonthPicker';

type End = 'from' | 'to';

const textOf = ({ year, month }: Month) => dayjs(new Date(year, month - 1, 1)).format('MMM, YYYY');

const readMonth = (year: number | undefined, month: number | undefined): Month | undefined =>
  year ? { year, month: month ?? 1 } : undefined;

/** The range as the panel stores it. The panel refuses to apply one that lacks a month. */
const rangeOf = (from: Month | undefined, to: Month | undefined) => ({
  fromMonth: from?.month,
  fromYear: from?.year,
  toMonth: to?.month,
  toYear: to?.year,
});

interface MonthButtonProps {
  label: string;
  title: string;
  onPress: () => void;
}

const MonthButton = ({ label, title, onPress }: MonthButtonProps) => (
  <View>
    <AppText type={TextType.XSNORMAL} style={styles.label}>
      {label}
    </AppText>
    <AppButton
      buttonNeutral
      title={title}
      textType={TextType.SMEDIUM}
      accessibilityLabel={`${label}: ${title}`}
      containerStyle={styles.button}
      onPress={onPress}
    />
  </View>
);

interface FilterDateRangePickerProps {
  filterItem: FilterCategoryOption;
  /** Gets the option with its new range; the second argument keeps it selected. */
  onDateApply: (filterItem: FilterCategoryOption, isSelected: boolean) => void;
  customRangeMinYear?: number;
}

/** The first and the last month of a period. */
export function FilterDateRangePicker({
  filterItem,
  onDateApply,
  customRangeMinYear,
}: FilterDateRangePickerProps) {
  const given = filterItem.value ?? {};
  const [from, setFrom] = useState(readMonth(given.fromYear, given.fromMonth));
  const [to, setTo] = useState(readMonth(given.toYear, given.toMonth));
  const [edited, setEdited] = useState<End | null>(null);
  const box = useRef<ModalBoxHandle>(null);
  const { leaderBoard, filter, common } = CurrentLanguage.Language;

  // biome-ignore lint/correctness/useExhaustiveDependencies: runs only when a month changes, not for a new `onDateApply`
  useEffect(() => {
    onDateApply({ ...filterItem, value: rangeOf(from, to) }, true);
  }, [from, to]);

  const edit = (end: End) => {
    if (end === 'to' && !from) {
      AppAlert.show({ message: filter.selectFromPeriodFirst, positiveText: common.okayText });
      return;
    }
    setEdited(end);
    box.current?.open();
  };
  const confirm = (month: Month) => {
    box.current?.close();
    if (edited === 'from') setFrom(month);
    else setTo(month);
  };

  const today = currentMonth();
  const isFrom = edited === 'from';
  const firstOfAll = customRangeMinYear ? { year: customRangeMinYear, month: 1 } : undefined;
  return (
    <View style={styles.range}>
      <MonthButton
        label={leaderBoard.fromPeriod}
        title={from ? textOf(from) : leaderBoard.fromTimePeriod}
        onPress={() => edit('from')}
      />
      <MonthButton
        label={leaderBoard.toPeriod}
        title={to ? textOf(to) : leaderBoard.toTimePeriod}
        onPress={() => edit('to')}
      />
      <OverlayModalBox ref={box} position="bottom" backButtonClose backdropPressToClose style={styles.box}>
        <MonthPicker
          key={edited}
          value={(isFrom ? from : to) ?? today}
          minimum={isFrom ? firstOfAll : from}
          maximum={isFrom ? (to ?? today) : today}
          onConfirm={confirm}
          onCancel={() => box.current?.close()}
        />
      </OverlayModalBox>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { maxWidth: 500 },
  range: { height: 125, gap: 8, paddingHorizontal: 12 },
  label: { color: Theme.TEXTCOLORFIVE },
  button: { height: 30, paddingVertical: 0 },
});
