import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { showSnackbar } from '../../core/notices';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { LoadingCards } from '../../ui/cards/CardPlaceholders';
import { gridColumns } from '../../ui/cards/gridColumns';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { InfoAlert } from '../../ui/dialogs/InfoAlert';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import {
  AppTwoLevelFilters,
  FILTER_ITEM_HEIGHT,
  FILTER_OFFSET_HEIGHT,
} from '../../ui/filters/AppTwoLevelFilters';
import type { FilterCategory } from '../../ui/filters/FilterCategory';
import { FilterSortButton } from '../../ui/filters/FilterSortButton';
import { SortOptionsPopup } from '../../ui/filters/SortOptionsPopup';
import { CONTENT_COLLECTION_SORT_KEYS, SORT_ORDER_TYPES, type SortOrder } from '../../ui/filters/sortKeys';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../ui/lists/List';
import { useLoad } from '../../ui/lists/useLoad';
import { usePagedList } from '../../ui/lists/usePagedList';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { AppTab } from '../../ui/tabs/AppTab';
import { useLater } from '../../ui/useLater';
import { CollectionFilter } from './CollectionFilter';
import type { ContentCollection } from './ContentCollection';
import { ContentCollectionItem } from './ContentCollectionItem';
import type { ContentCollectionListViewProps } from './ContentCollectionListView';
import { openCollection } from './openCollection';
import { getContentCollectionFilters, searchCollection } from './requests';
import { useCollectionSearch } from './useCollectionSearch';

const PAGE_SIZE = 12;
const TYPE_CATEGORY = 'collectionType';
const RESET_NOTICE_DELAY = 350;
const CollectionListTabs = { INTERNALLY_CURATED: 0, GO1: 1 } as const;
const importedOnly = { id: TYPE_CATEGORY, options: [{ id: 'imported' }] };

const { A_TO_Z, Z_TO_A, ALPHABETICAL, RECENTLY_ADDED } = CONTENT_COLLECTION_SORT_KEYS;
const orderOf = (sortBy: string): { orderBy: string; orderByType: SortOrder } =>
  sortBy === A_TO_Z || sortBy === Z_TO_A
    ? { orderBy: ALPHABETICAL, orderByType: sortBy }
    : { orderBy: sortBy || RECENTLY_ADDED, orderByType: SORT_ORDER_TYPES.DESCENDING };

/** The panel identifies categories by their label. The type is left out, because the tabs filter by it. */
const panelCategories = (found: FilterCategory[]): FilterCategory[] =>
  found
    .filter(({ id }) => id !== TYPE_CATEGORY)
    .map((category) => ({ ...category, fieldName: category.label ?? '', key: category.label ?? '' }));

/** All collections, with search, sort and filters. */
export function CollectionPage({ navigation, listContainer }: ContentCollectionListViewProps) {
  const searchText = useCollectionSearch(navigation);
  const [sortBy, setSortBy] = useState('');
  const [tab, setTab] = useState<number>(CollectionListTabs.INTERNALLY_CURATED);
  const [chosen, setChosen] = useState<FilterCategory[]>();
  const panel = useRef<ModalBoxHandle>(null);
  const sorts = useRef<ModalBoxHandle>(null);
  const later = useLater();

  // If these can't be loaded, the page has neither filters nor tabs.
  const { data: found = [] } = useLoad({
    key: ['contentCollectionFilters'],
    load: getContentCollectionFilters,
  });
  const categories = chosen ?? panelCategories(found);
  const hasTabs = found.some(({ id }) => id === TYPE_CATEGORY);
  const { collectionFilters, filterCount } = CollectionFilter.getFilteredCollections(categories);
  const isImported = tab === CollectionListTabs.GO1;

  const list = usePagedList<ContentCollection>({
    key: ['contentCollections', searchText, sortBy, tab, collectionFilters],
    pageSize: PAGE_SIZE,
    getId: ({ id }) => id,
    loadPage: async ({ offset }) => {
      const { items, hasNextPage } = await searchCollection({
        searchText,
        offset,
        fetchCount: PAGE_SIZE,
        ...orderOf(sortBy),
        filters: [...collectionFilters, isImported ? importedOnly : {}],
      });
      return { items, hasMore: hasNextPage && searchText === '' };
    },
  });
  useRefreshEvents(['refreshContentCollection'], list.refreshInPlace);

  const reset = (cleared: FilterCategory[]) => {
    setChosen(cleared);
    later(
      () =>
        showSnackbar({
          text: CurrentLanguage.Language.filter.filterResetText,
          backgroundColor: CurrentTheme.Theme.NEUTRALCOLOR,
        }),
      RESET_NOTICE_DELAY,
    );
  };

  const { common, contentCollection, module } = CurrentLanguage.Language;
  const collections = (
    <DataFetchAndDisplayPattern
      {...list}
      showFetchingMessage={() => <LoadingCards horizontal={false} />}
      showEmptyData={() => (
        <AppEmptyDataView
          isSVG
          icon={SvgAssets.searchEmptyVIEW}
          width={160}
          height={160}
          text={fillTerms(common.noResultsFound)}
        />
      )}
      showData={() => (
        <List
          {...list}
          keyExtractor={({ id }) => String(id)}
          numColumns={gridColumns()}
          onEndReachedThreshold={0.5}
          nextPageText={module.fetchingView.toListLoading}
          showsVerticalScrollIndicator={false}
          keyboardDismissMode="on-drag"
          ListHeaderComponent={
            isImported ? (
              <InfoAlert infoShort={contentCollection.go1Info} containerStyle={styles.notice} />
            ) : undefined
          }
          contentContainerStyle={styles.grid}
          renderItem={({ item }) => (
            <View style={styles.cell}>
              <ContentCollectionItem rowData={item} onPress={() => openCollection(item, navigation)} />
            </View>
          )}
        />
      )}
    />
  );
  const { inHouseCollectionTitle, inHouseTooltipInfo, importedCollectionTitle, importedTooltipInfo } =
    contentCollection;
  const titles = [
    [inHouseCollectionTitle, inHouseTooltipInfo],
    [importedCollectionTitle, importedTooltipInfo],
  ];
  const options = CollectionFilter.getSortOptions();
  return (
    <View style={[styles.page, listContainer]}>
      <View style={styles.page}>
        {hasTabs ? (
          <AppTab
            isBlockTab
            tabsAlignCenter
            onChange={setTab}
            tabs={titles.map(([text, tooltipInfo], index) => ({
              index,
              text: fillTerms(text),
              canShowTooltip: true,
              tooltipInfo: fillTerms(tooltipInfo),
              toRender: collections,
            }))}
          />
        ) : (
          collections
        )}
      </View>
      <FilterSortButton
        filterCount={filterCount}
        showFilter={categories.length > 0}
        sortBy={options.find(({ key }) => key === sortBy)?.display}
        onPressSortButton={() => sorts.current?.open()}
        onPressFilterButton={() => panel.current?.open()}
      />
      {categories.length > 0 && (
        <AppTwoLevelFilters
          forwardedRef={panel}
          categories={categories}
          multiSelectOptionEnabled
          canChangeExternally
          isClearAllEnabled={filterCount > 0}
          levelOneStyle={{ height: categories.length * FILTER_ITEM_HEIGHT + FILTER_OFFSET_HEIGHT }}
          onApply={(next) => {
            setChosen(next);
            panel.current?.close();
          }}
          onReset={reset}
          onCancel={() => panel.current?.close()}
        />
      )}
      <SortOptionsPopup ref={sorts} options={options} sortBy={sortBy} onSelect={setSortBy} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  notice: { margin: 6 },
  grid: { paddingHorizontal: 10, paddingVertical: 10 },
  cell: { padding: 6 },
});
