import { useRef } from 'react';
import { View } from 'react-native';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { FontSizes } from '../core/theme/fonts';
import { ImageAssets } from '../core/theme/ImageAssets';
import { AppDropdown } from '../ui/AppDropdown';
import { AppText, TextType } from '../ui/AppText';
import type { ModalBoxHandle } from '../ui/dialogs/AppModalBox';
import { CUSTOM_RANGE_INDEX } from '../ui/filters/leaderboardFilters';
import { AppImage } from '../ui/pictures/AppImage';
import { Touchable } from '../ui/Touchable';
import { useLater } from '../ui/useLater';
import { PERIODS } from './filters';
import { getPeriodText, leaderBoardDateFilterOptions, type Period } from './periods';

/** How long the list of periods takes to close, in milliseconds. The filter sheet opens after that. */
const PAUSE = 500;

interface LeaderboardDateRangePickerViewProps {
  dateRange: Period | undefined;
  updateDateRangeInFilter: (period: Period) => void;
  /** Opens the filter sheet, where people choose a custom range. */
  onTriggerFilter: (category: number, option: number) => void;
}

/** Shows the period of the ranking. A press opens the list of periods. */
export function LeaderboardDateRangePickerView(props: LeaderboardDateRangePickerViewProps) {
  const { dateRange, updateDateRangeInFilter, onTriggerFilter } = props;
  const list = useRef<ModalBoxHandle>(null);
  const later = useLater();
  const choose = (period: Period) => {
    list.current?.close();
    if (period.type) later(() => onTriggerFilter(PERIODS, CUSTOM_RANGE_INDEX), PAUSE);
    else updateDateRangeInFilter(period);
  };
  return (
    <>
      <Touchable onPress={() => list.current?.open()} testID="leaderboard-period" style={styles.pill}>
        {dateRange && <View style={styles.dot} />}
        <AppText type={TextType.SMEDIUM} numberOfLines={1} style={styles.text}>
          {getPeriodText(dateRange)}
        </AppText>
        <AppImage fontIcon renderOnlyIcon source={ImageAssets.downArrowSVG} size={10} />
      </Touchable>
      <AppDropdown
        modalRef={list}
        data={leaderBoardDateFilterOptions()}
        displayValueKey="label"
        activeId={dateRange?.id}
        onItemSelect={choose}
        textStyle={{ fontSize: FontSizes.XSMALL }}
        numberOfLines={2}
        backdropColor={CurrentTheme.Theme.BLACK}
        modalStyle={{ maxHeight: '70%' }}
      />
    </>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  pill: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 36,
    paddingHorizontal: 14,
    borderRadius: 18,
    backgroundColor: Theme.BACKGROUNDCOLOR,
  },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: Theme.ACCENTCOLOR },
  text: { flex: 1 },
});
