import { type Ref, useEffect, useRef } from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppButton } from '../AppButton';
import { AppText, TextType } from '../AppText';
import { BottomBar } from '../BottomBar';
import { AppAlert } from '../dialogs/AppAlert';
import { AppModalBox, type ModalBoxHandle } from '../dialogs/AppModalBox';
import { IndicatorSize, LoadingMask } from '../LoadingMask';
import { List, type ListRef } from '../lists/List';
import { SearchInputView } from '../SearchInputView';
import { Touchable } from '../Touchable';
import type { FilterCategory, FilterCategoryOption } from './FilterCategory';
import { FILTER_ITEM_HEIGHT, FilterCategoryList } from './FilterCategoryList';
import { FilterDateRangePicker } from './FilterDateRangePicker';
import { FilterOptionRow } from './FilterOptionRow';
import { countSelected, keyOf } from './filterSelection';
import { isChosenOnce } from './isChosenOnce';
import { CUSTOM_RANGE_INDEX, LEADERBOARD_FILTER_TYPES, leaderboardFilterValues } from './leaderboardFilters';
import { type FacetSearch, useFilterPanel } from './useFilterPanel';

export { FILTER_ITEM_HEIGHT };
/** The height that the panel needs besides its category rows. */
export const FILTER_OFFSET_HEIGHT = 100;

export interface AppTwoLevelFiltersProps {
  /**
   * The filters that are applied now. When their content changes, it replaces what was chosen in the panel.
   */
  categories: FilterCategory[];
  /** Apply and Cancel do not close the panel: the screen does, through this handle. */
  forwardedRef?: Ref<ModalBoxHandle>;
  /** The height that the two columns should have. */
  levelOneStyle?: StyleProp<ViewStyle>;
  onApply: (categories: FilterCategory[]) => void;
  onReset?: (categories: FilterCategory[]) => void;
  onCancel?: () => void;
  multiSelectOptionEnabled?: boolean;
  /** How many choices are applied; without it, the panel counts them itself. */
  filterCount?: number;
  /** Whether there is something to clear; without it, the panel looks itself. */
  isClearAllEnabled?: boolean;
  /** Categories whose options keep their order. */
  unsortedOptions?: string[];
  canShowSearch?: boolean;
  /** Searches a category's options on the server; without it, the panel searches those it has. */
  onSearch?: FacetSearch;
  onToggleCheckBox?: (option: FilterCategoryOption, categories: FilterCategory[]) => void;
  onScrollOfCategoryValuesList?: (
    event: NativeSyntheticEvent<NativeScrollEvent>,
    categories: FilterCategory[],
  ) => void;
  canShowLoadingMask?: boolean;
  customRangeMinYear?: number;
  /** The index of the category that the panel opens with; otherwise it is the first. */
  firstCategory?: number;
  useMultilineForCheckbox?: boolean;
  /** These two have no effect. */
  canChangeExternally?: boolean;
  isSectionWise?: boolean;
}

const isCustomRange = ({ type }: FilterCategoryOption) =>
  type === leaderboardFilterValues.LEADERBOARD_CUSTOM_RANGE;

/** Whether a custom period is chosen, but one of its months is missing. */
function lacksMonths(categories: FilterCategory[]): boolean {
  const period = categories.findLast(
    ({ fieldName, options }) =>
      fieldName === LEADERBOARD_FILTER_TYPES.TIME_PERIOD && options[CUSTOM_RANGE_INDEX]?.isSelected,
  );
  if (!period) return false;
  const { fromYear, toYear } = period.options[CUSTOM_RANGE_INDEX].value ?? {};
  return !fromYear || !toYear;
}

/** The columns take half to two thirds of the window's height, however few categories there are. */
function columnsHeight(style: StyleProp<ViewStyle>, windowHeight: number) {
  const { height } = StyleSheet.flatten(style) ?? {};
  const asked = typeof height === 'number' ? height : 0;
  return { height: Math.min(Math.max(asked, windowHeight * 0.5), windowHeight * 0.65) };
}

/** The app's filter panel: categories on one side, their options on the other. */
export function AppTwoLevelFilters(props: AppTwoLevelFiltersProps) {
  const panel = useFilterPanel(props);
  const { height } = useWindowDimensions();
  const { working, current, isSearching } = panel;
  const category: FilterCategory | undefined = working[current];
  const { common, filter, peopleAnalytics } = CurrentLanguage.Language;
  // An applied filter may use an option that is no longer offered.
  const canClear = props.isClearAllEnabled ?? (panel.count > 0 || countSelected(working) > 0);

  /** Whether "Apply" or "Cancel" was pressed since the panel opened. */
  const isAnswered = useRef(false);
  const optionList = useRef<ListRef<FilterCategoryOption>>(null);
  const isGrowing = useRef(false);
  const { firstCategory } = props;
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs only when the screen names another category
  useEffect(() => {
    if (firstCategory === undefined) return;
    panel.setCurrent(firstCategory);
    isGrowing.current = true;
  }, [firstCategory]);
  const begin = () => {
    isAnswered.current = false;
    panel.restart();
    panel.setCurrent(firstCategory ?? 0);
    isGrowing.current = firstCategory !== undefined;
  };
  const choose = (option: FilterCategoryOption) => {
    isGrowing.current = isCustomRange(option) && !option.isSelected;
    panel.press(option);
  };
  // The months of a custom range open below the last option, where nobody would see them.
  const showMonths = () => {
    if (isGrowing.current) optionList.current?.scrollToEnd({ animated: true });
    isGrowing.current = false;
  };
  const apply = () => {
    if (lacksMonths(working)) {
      AppAlert.show({ message: filter.selectTimePeriod });
      return;
    }
    isAnswered.current = true;
    panel.settle(working);
    panel.setCurrent(0);
    props.onApply(working);
  };
  const cancel = () => {
    isAnswered.current = true;
    panel.restart();
    panel.setCurrent(0);
    props.onCancel?.();
  };
  const clear = () => props.onReset?.(panel.clear());

  const canSearch = props.canShowSearch && category && !category.options.some(({ isDisabled }) => isDisabled);
  const hasSquareMarks = Boolean(props.multiSelectOptionEnabled) && category && !isChosenOnce(category);
  const drawOption = ({ item }: { item: FilterCategoryOption }) => (
    <View>
      <FilterOptionRow
        category={category}
        option={item}
        hasSquareMarks={Boolean(hasSquareMarks)}
        isMultiline={Boolean(props.useMultilineForCheckbox)}
        onPress={() => choose(item)}
      />
      {item.isSelected && isCustomRange(item) && (
        <FilterDateRangePicker
          filterItem={item}
          onDateApply={panel.setRange}
          customRangeMinYear={props.customRangeMinYear}
        />
      )}
    </View>
  );

  return (
    <AppModalBox
      ref={props.forwardedRef}
      position="bottom"
      swipeToClose={false}
      backdropColor={CurrentTheme.Theme.BLACK}
      backButtonClose
      backdropPressToClose
      onOpen={begin}
      // Closing the panel by Back or by a tap beside it counts as Cancel.
      onClose={() => !isAnswered.current && cancel()}
      style={styles.box}
    >
      <View style={styles.header}>
        <AppText type={TextType.MBOLD} accessibilityRole="header">
          {panel.count > 0 ? `${common.filterTitle} (${panel.count})` : common.filterTitle}
        </AppText>
        <Touchable disabled={!canClear} onPress={clear} style={[styles.clear, !canClear && styles.off]}>
          <AppText type={TextType.SSEMIBOLD} style={styles.clearText}>
            {filter.resetText}
          </AppText>
        </Touchable>
      </View>
      <View style={[styles.columns, props.levelOneStyle, columnsHeight(props.levelOneStyle, height)]}>
        <FilterCategoryList categories={working} current={current} onSelect={panel.setCurrent} />
        <View style={styles.options}>
          {canSearch && (
            <SearchInputView
              key={`search-${current}`}
              value={category.searchText ?? ''}
              placeholderText={peopleAnalytics.searchPlaceholder}
              showClearButton={false}
              onSubmit={panel.search}
            />
          )}
          {category?.canShowGroupTitle && (
            <AppText type={TextType.BOLD} numberOfLines={2} ellipsizeMode="head" style={styles.groupTitle}>
              {category.filterGroupTitle}
              {category.filterGroupTitleInfo && (
                <AppText type={TextType.THIN} trimSpaces={false}>
                  {` - ${category.filterGroupTitleInfo}`}
                </AppText>
              )}
            </AppText>
          )}
          {isSearching ? (
            <AppText style={styles.notice}>{common.fetchingView.loadingInProgress}</AppText>
          ) : (
            <List
              key={`options-${current}`}
              ref={optionList}
              onContentSizeChange={showMonths}
              items={category?.options ?? []}
              keyExtractor={keyOf}
              renderItem={drawOption}
              extraData={drawOption}
              ListEmptyComponent={<AppText style={styles.notice}>{common.noResultsFound}</AppText>}
              scrollEventThrottle={1}
              onScroll={(event) => props.onScrollOfCategoryValuesList?.(event, working)}
            />
          )}
        </View>
      </View>
      <BottomBar isBare style={styles.footer}>
        {props.canShowLoadingMask && (
          <LoadingMask
            size={IndicatorSize.SMALL}
            text={common.alert.updatingInProgress}
            textType={TextType.XSNORMAL}
            style={styles.updating}
          />
        )}
        <AppButton
          buttonNeutral
          title={common.cancelText}
          containerStyle={styles.cancel}
          textStyle={styles.clearText}
          onPress={cancel}
        />
        <AppButton buttonNeutral title={filter.applyText} onPress={apply} testID="filter-apply" />
      </BottomBar>
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { maxWidth: 640, justifyContent: 'flex-start' },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: 50,
    paddingStart: 16,
  },
  clear: { height: 44, justifyContent: 'center', paddingHorizontal: 16 },
  clearText: { color: Theme.PRIMARYCOLOR },
  off: { opacity: 0.4 },
  // When the keyboard opens, the columns shrink, and the buttons keep their height.
  columns: { flexDirection: 'row', flexShrink: 1 },
  options: { flex: 1, backgroundColor: Theme.WHITE },
  groupTitle: { margin: 12 },
  notice: { margin: 16, textAlign: 'center', color: Theme.TEXTCOLORFIVE },
  footer: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 12,
    padding: 12,
    borderTopWidth: AppStyleSheet.hairlineWidth,
    borderColor: Theme.LIGHTGREY,
  },
  cancel: { backgroundColor: Theme.WHITE, shadowOpacity: 0, elevation: 0 },
  updating: { flex: 1, flexDirection: 'row', backgroundColor: Theme.TRANSPARENT },
});
