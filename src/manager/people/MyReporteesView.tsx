import { useCallback, useMemo, useState } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { useAppEvent } from '../../core/events/useAppEvent';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { readList, readRecords } from '../../core/lib/readValues';
import { showFailure } from '../../core/showFailure';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { getUserDefinedFieldsByIds } from '../../leaderboard/requests';
import type { ScreenProps } from '../../shell/registry';
import { useLazyBox } from '../../shell/useLazyBox';
import { TextType } from '../../ui/AppText';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { AppTwoLevelFilters } from '../../ui/filters/AppTwoLevelFilters';
import type { FilterCategory } from '../../ui/filters/FilterCategory';
import { FilterSortButton } from '../../ui/filters/FilterSortButton';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../ui/lists/List';
import { useLoad } from '../../ui/lists/useLoad';
import { usePagedList } from '../../ui/lists/usePagedList';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { SearchInputView } from '../../ui/SearchInputView';
import { MetricsAPIHelper } from '../MetricsAPIHelper';
import { type CoachablePerson, MyReporteeRow } from './MyReporteeRow';
import {
  type FieldDefinition,
  noReporteeFilter,
  type OccurringValues,
  occurringFields,
  readReporteeFilter,
  reporteeFilterCategories,
} from './reporteeFilters';

const DEFAULT_TAKE_COUNT = 10;

/** The profile fields to filter by, with only those values that some reportee has. */
async function loadFields(values: readonly OccurringValues[]): Promise<FieldDefinition[]> {
  const { leaderboardFields } = AppHelper.getAppUser().getLeaderboardConfiguration() ?? {};
  try {
    const ids = readRecords(leaderboardFields).map(({ fieldId }) => fieldId);
    return occurringFields(await getUserDefinedFieldsByIds(ids), values);
  } catch (failure) {
    showFailure(CurrentLanguage.Language.drawer.failedFetchingAllUDFs);
    throw failure;
  }
}

const isDisplayed = ({ fieldId }: FieldDefinition) =>
  readRecords(AppHelper.getAppUser().getLeaderboardConfiguration()?.leaderboardFields).some(
    (field) => field.fieldId === fieldId && field.displayed,
  );

const noCategories: FilterCategory[] = [];
const Separator = () => <View style={styles.separator} />;

/** Everybody whom the manager can coach. */
export function MyReporteesView({ navigation }: ScreenProps<'MY_REPORTEES_VIEW'>) {
  const [searchText, setSearchText] = useState('');
  const [filter, setFilter] = useState(noReporteeFilter);
  const [chosen, setChosen] = useState<FilterCategory[]>();
  /** Goes up after each coaching, so that the list and its filters load again. */
  const [round, setRound] = useState(0);
  const panel = useLazyBox();
  const { userId } = AppHelper.getAppUser();
  const { metrixRange, canFetchPriorityCoaching, filteredUDFsByUser } = filter;

  const list = usePagedList<CoachablePerson>({
    key: ['myReportees', userId, round, searchText, filter],
    loadPage: async ({ offset }) => {
      const reply = await MetricsAPIHelper.getMetricsSummaryForUser({
        udfValues: filteredUDFsByUser,
        takeCount: DEFAULT_TAKE_COUNT,
        skipCount: offset,
        searchText,
        metricRange: metrixRange,
        fetchPriorityCoaching: canFetchPriorityCoaching,
      });
      const fieldValues = readList(reply.userDefinedFieldValues);
      return {
        items: readRecords<CoachablePerson>(reply.summaryItems).map((item, index) => ({
          ...item,
          fieldValues: fieldValues[index] ?? {},
        })),
      };
    },
    getId: ({ userId: id }) => id,
  });
  // The filters are the same for every search, so they are loaded only once.
  const fields = useLoad({
    key: ['reporteeFields', userId, round],
    load: async () => {
      const reply = await MetricsAPIHelper.getMetricsSummaryForUser({
        takeCount: 1,
        fetchUdfFilterValues: true,
      });
      const values = readRecords<OccurringValues>(reply.userDefinedFieldAllowedValues);
      return values.length > 0 ? loadFields(values) : null;
    },
  });
  const categories = chosen ?? (fields.data ? reporteeFilterCategories(fields.data) : noCategories);

  useAppEvent('userCoached', () => {
    setSearchText('');
    setFilter(noReporteeFilter);
    setChosen(undefined);
    setRound((last) => last + 1);
  });

  const loadMissingFields = () => {
    if (!fields.data) void fields.refresh();
  };
  const refresh = () => {
    loadMissingFields();
    void list.refresh();
  };
  useRefreshEvents(['refreshOutdated'], () => {
    loadMissingFields();
    return list.refreshInPlace();
  });
  const apply = (next: FilterCategory[]) => {
    panel.close();
    setChosen(next);
    setFilter(readReporteeFilter(next));
  };
  const names = useMemo(
    () => (fields.data ?? []).filter(isDisplayed).map(({ fieldName }) => fieldName),
    [fields.data],
  );
  const draw = useCallback(
    ({ item }: { item: CoachablePerson }) => (
      <MyReporteeRow person={item} preferredUDFs={names} navigation={navigation} />
    ),
    [names, navigation],
  );
  const { chat, peopleAnalytics } = CurrentLanguage.Language;
  return (
    <View style={styles.screen}>
      <SearchInputView
        key={round}
        value={searchText}
        placeholderText={peopleAnalytics.searchReporteesByNamePlaceholderText}
        onSubmit={(text = '') => setSearchText(text)}
        onClear={() => setSearchText('')}
        containerStyle={styles.search}
        testID="reportee-search"
      />
      <View style={styles.people}>
        <DataFetchAndDisplayPattern
          {...list}
          refresh={refresh}
          retry={refresh}
          showEmptyData={() => (
            <AppEmptyDataView
              isSVG
              icon={SvgAssets.usersEmptyVIEW}
              width={60}
              height={60}
              textType={TextType.NORMAL}
              text={chat.emptyView.noUsersFoundText}
              ctrStyle={styles.nobody}
            />
          )}
          showData={() => (
            <List
              areRowsReused
              {...list}
              refresh={refresh}
              keyExtractor={(item) => String(item.userId)}
              onEndReachedThreshold={0.8}
              ItemSeparatorComponent={Separator}
              renderItem={draw}
            />
          )}
        />
      </View>
      {categories.length > 0 && (
        <FilterSortButton
          showSort={false}
          filterCount={filter.filterCount}
          onPressFilterButton={panel.open}
        />
      )}
      {panel.isNeeded && (
        <AppTwoLevelFilters
          forwardedRef={panel.ref}
          categories={categories}
          multiSelectOptionEnabled
          filterCount={filter.filterCount}
          onCancel={panel.close}
          onReset={apply}
          onApply={apply}
        />
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.WHITE },
  search: { height: 45, marginHorizontal: 16, marginVertical: 12, borderRadius: 8 },
  people: { flex: 1 },
  nobody: { backgroundColor: Theme.WHITE },
  separator: { height: 10 },
});
