import { useRef, useState } from 'react';
import { View } from 'react-native';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppButton } from '../../AppButton';
import { AppText } from '../../AppText';
import type { ModalBoxHandle } from '../../dialogs/AppModalBox';
import { AppTwoLevelFilters } from '../../filters/AppTwoLevelFilters';
import type { FilterCategory } from '../../filters/FilterCategory';
import { countSelected } from '../../filters/filterSelection';
import { LEADERBOARD_FILTER_TYPES } from '../../filters/leaderboardFilters';
import { SortOptionsPopup } from '../../filters/SortOptionsPopup';
import { SORT_ORDER_TYPES, type SortOrder } from '../../filters/sortKeys';
import { DashboardWidgetHeaderView } from '../../lists/DashboardWidgetHeaderView';
import { DataFetchAndDisplayPattern } from '../../lists/DataFetchAndDisplayPattern';
import { List } from '../../lists/List';
import { PlaceholderWidget } from '../../lists/placeholders/PlaceholderWidget';
import { PlaceholderWidgetKeys } from '../../lists/placeholders/PlaceholderWidgetKeys';
import { usePagedList } from '../../lists/usePagedList';
import { ProgressCircle } from '../../ProgressCircle';
import { AppTab } from '../../tabs/AppTab';
import type { GallerySection } from '../GallerySection';
import { LongList } from '../LongList';

const pause = (time: number) => new Promise((resolve) => setTimeout(resolve, time));

/** A paged list whose third page fails once. */
function PagedList() {
  const failures = useRef(0);
  const list = usePagedList<number>({
    key: ['gallery'],
    pageSize: 15,
    loadPage: async ({ page, offset }) => {
      await pause(800);
      if (page === 3 && failures.current++ === 0) throw new Error('Down');
      return Array.from({ length: page === 4 ? 5 : 15 }, (_, index) => offset + index);
    },
  });
  return (
    <View style={styles.list} testID="paged-list">
      <DataFetchAndDisplayPattern
        {...list}
        showFetchingMessage={() => <PlaceholderWidget widgetKey="todo" horizontal={false} />}
        showData={() => (
          <List
            {...list}
            keyExtractor={String}
            renderItem={({ item }) => <AppText style={styles.line}>{`Row ${item}`}</AppText>}
          />
        )}
      />
    </View>
  );
}

const sorts = [
  { key: 'dueDate', display: 'Due date', order: SORT_ORDER_TYPES.ASCENDING },
  { key: 'enrollmentDate', display: 'Enrollment date', order: SORT_ORDER_TYPES.DESCENDING },
  { key: 'importance', display: 'Importance' },
];

function Sorting() {
  const popup = useRef<ModalBoxHandle>(null);
  const [sort, setSort] = useState<{ key: string; order?: SortOrder }>({ key: 'dueDate', order: 'asc' });
  return (
    <>
      <AppButton
        buttonNeutral
        title={`Sorted by ${sort.key} ${sort.order ?? ''}`}
        onPress={() => popup.current?.open()}
      />
      <SortOptionsPopup
        ref={popup}
        options={sorts}
        sortBy={sort.key}
        orderBy={sort.order}
        onSelect={(key, order) => setSort({ key, order })}
      />
    </>
  );
}

const named = (key: string, fieldName: string, labels: string[]): FilterCategory => ({
  key,
  fieldName,
  options: labels.map((label) => ({ label, value: label, isSelected: false })),
});

const periods = ['All time', 'This month', 'This quarter', 'This half-year', 'This year'];
const former = ['Previous month', 'Previous quarter', 'Previous half-year', 'Previous year'];

const startingFilters = (): FilterCategory[] => {
  const time = named('time', LEADERBOARD_FILTER_TYPES.TIME_PERIOD, [...periods, ...former]);
  time.options.push({
    label: 'Custom range',
    value: {},
    isSelected: false,
    type: 'LEADERBOARD_CUSTOM_RANGE',
  });
  return [
    named('type', 'module type', ['Video', 'Classroom', 'Live', 'Article']),
    { ...time, canSkipSort: true, isGroupLevelMultiSelectionDisabled: true },
    named(
      'skill',
      'skill',
      Array.from({ length: 800 }, (_, index) => `Skill ${index}`),
    ),
    named('language', 'language', ['English', 'Arabic', 'Hindi']),
  ];
};

function Filtering() {
  const panel = useRef<ModalBoxHandle>(null);
  const [filters, setFilters] = useState(startingFilters);
  const count = countSelected(filters);
  const use = (next: FilterCategory[]) => {
    setFilters(next);
    panel.current?.close();
  };
  return (
    <>
      <AppButton buttonNeutral title={`${count} filters`} onPress={() => panel.current?.open()} />
      <AppTwoLevelFilters
        forwardedRef={panel}
        categories={filters}
        filterCount={count}
        multiSelectOptionEnabled
        canShowSearch
        customRangeMinYear={2022}
        onApply={use}
        onReset={use}
        onCancel={() => panel.current?.close()}
      />
    </>
  );
}

const tabs = ['Info', 'Riru', 'Explore'].map((text, index) => ({
  index,
  text,
  toRender: <AppText>{`What ${text} shows`}</AppText>,
}));

const blockStyle = { width: '33%', height: 28, paddingHorizontal: 0 } as const;
const blocks = tabs.map((tab) => ({ ...tab, style: blockStyle }));

function Lists() {
  const [rows, setRows] = useState(50);
  return (
    <>
      <DashboardWidgetHeaderView title="Trending modules" count={7} onRightButtonPress={() => undefined} />
      <View style={styles.rings}>
        <ProgressCircle size={60} thickness={6} progress={0.42} showsText />
        <ProgressCircle size={60} thickness={6} progress={1} color={Theme.SUCCESS} strokeCap="round" />
        <ProgressCircle size={60} thickness={6} unfilledColor={Theme.SILVER} indeterminate />
      </View>
      <View style={styles.tabs}>
        <AppTab tabs={tabs} />
      </View>
      <View style={styles.tabs}>
        <AppTab tabs={blocks} isBlockTab />
      </View>
      <Sorting />
      <Filtering />
      <PagedList />
      <AppButton buttonNeutral title="5,000 rows" onPress={() => setRows(5000)} />
      <View style={styles.list}>
        <LongList key={rows} count={rows} />
      </View>
    </>
  );
}

function Placeholders() {
  return (
    <>
      <PlaceholderWidget widgetKey="trending" showHeaderTitle />
      <PlaceholderWidget widgetKey="trending" isResting />
      <PlaceholderWidget widgetKey="trending" horizontal={false} numberOfItems={2} />
      <PlaceholderWidget widgetKey="todo" horizontal={false} numberOfItems={1} />
      {Object.values(PlaceholderWidgetKeys).map((key) => (
        <PlaceholderWidget key={key} widgetKey={key} horizontal={false} numberOfItems={2} />
      ))}
    </>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  list: { height: 400, borderWidth: 1, borderColor: Theme.LIGHTGREY },
  line: { padding: 14 },
  rings: { flexDirection: 'row', gap: 16 },
  tabs: { height: 100 },
});

export const lists: GallerySection = { title: 'Lists, tabs and filters', Content: Lists };
export const placeholders: GallerySection = { title: 'Placeholders', Content: Placeholders };
