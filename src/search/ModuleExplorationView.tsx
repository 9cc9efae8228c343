import { type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { fillTerms } from '../core/languages/fillTerms';
import type { Navigation } from '../core/Navigation';
import { DashboardWidgetKeys } from '../core/settings/DashboardWidgetKeys';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { SvgAssets } from '../core/theme/SvgAssets';
import type { LearnerModuleRecord } from '../models/module/LearnerModule';
import { ExploreModuleListingUnderASkill } from '../modules/lists/ExploreModuleListingUnderASkill';
import { AppButton } from '../ui/AppButton';
import type { ModalBoxHandle } from '../ui/dialogs/AppModalBox';
import {
  AppTwoLevelFilters,
  FILTER_ITEM_HEIGHT,
  FILTER_OFFSET_HEIGHT,
} from '../ui/filters/AppTwoLevelFilters';
import type { FilterCategory } from '../ui/filters/FilterCategory';
import { countSelected, deselectAll } from '../ui/filters/filterSelection';
import { getFilterOptions } from '../ui/filters/NLPSearchFilterTypes';
import { getSelectedFacetsFromFilters, type SelectedFacet } from '../ui/filters/searchFacets';
import { IndicatorSize, LoadingMask } from '../ui/LoadingMask';
import { DataFetchAndDisplayPattern } from '../ui/lists/DataFetchAndDisplayPattern';
import { PlaceholderWidget } from '../ui/lists/placeholders/PlaceholderWidget';
import { usePagedList } from '../ui/lists/usePagedList';
import { useRefreshEvents } from '../ui/lists/useRefreshEvents';
import { useIsMounted } from '../ui/useIsMounted';
import { useLatest } from '../ui/useLatest';
import { getNLPSearchResults } from './requests';
import { NoResultsView } from './results/resultViews';

const PAGE_SIZE = 10;

interface ModuleExplorationViewProps {
  skillId: number;
  navigation: Navigation;
  /** The parent page draws the button that opens this panel, with the number of filters on it. */
  setFilterRef: (reference: RefObject<ModalBoxHandle | null>) => void;
  setFilterCount: (count: number) => void;
  showFilter: (hasFilters: boolean) => void;
}

/** The modules of a skill in which the learner is not enrolled. */
export function ModuleExplorationView(props: ModuleExplorationViewProps) {
  const { skillId, navigation } = props;
  const panel = useRef<ModalBoxHandle>(null);
  const [categories, setCategories] = useState<FilterCategory[]>([]);
  // `round` makes each "Apply" load again, even if the filters are the same.
  const [applied, setApplied] = useState<{ filters: SelectedFacet[]; round: number }>({
    filters: [],
    round: 0,
  });
  const latest = useLatest(applied);

  const isMounted = useIsMounted();
  const list = usePagedList<LearnerModuleRecord>({
    key: ['moduleExploration', skillId, applied],
    pageSize: PAGE_SIZE,
    loadPage: async ({ offset }) => {
      const { results, facets, totalRecordsCount } = await getNLPSearchResults({
        skillId,
        stringParameter: '',
        pageSize: PAGE_SIZE,
        skipCount: offset,
        toExcludeEnrolledModules: true,
        defaultFilters: [],
        toIncludeProficiecyLevelFilter: false,
        filters: applied.filters,
      });
      // If the learner has opened another tab in the meantime, the parent page must not show these filters.
      if (applied.filters.length === 0 && latest.current === applied && isMounted.current) {
        const offered = getFilterOptions(facets ?? []);
        setCategories(offered);
        props.showFilter(offered.length > 0);
      }
      return { items: results, totalCount: totalRecordsCount };
    },
  });
  useRefreshEvents(['refreshSearchResults', 'refreshSearchResult'], list.refreshInPlace);

  const filterCount = applied.filters.reduce((sum, { options }) => sum + options.length, 0);
  const reportCount = useEffectEvent((count: number) => props.setFilterCount(count));
  useEffect(() => reportCount(filterCount), [filterCount]);
  const greetHost = useEffectEvent(() => props.setFilterRef(panel));
  useEffect(() => {
    greetHost();
    return () => reportCount(0);
  }, []);

  const apply = (chosen: FilterCategory[]) => {
    panel.current?.close();
    setCategories(chosen);
    setApplied({ filters: getSelectedFacetsFromFilters(chosen), round: applied.round + 1 });
  };
  const { common, explore, module } = CurrentLanguage.Language;
  return (
    <>
      <DataFetchAndDisplayPattern
        {...list}
        showFetchingMessage={() => (
          <PlaceholderWidget widgetKey={DashboardWidgetKeys.TODO} horizontal={false} numberOfItems={6} />
        )}
        showEmptyData={() => (
          <View style={styles.page}>
            <NoResultsView
              icon={SvgAssets.moduleEmptyVIEW}
              text={
                filterCount > 0
                  ? fillTerms(explore.emptyView.noModulesFoundForFilter)
                  : module.emptyView.moduleExplorationEmptyText
              }
            />
          </View>
        )}
        showData={() => (
          <View style={styles.page}>
            <ExploreModuleListingUnderASkill
              scrollTypeHorizontal={false}
              modules={list.items}
              navigation={navigation}
            />
            {list.isLoadingNextPage && <LoadingMask size={IndicatorSize.SMALL} style={styles.loading} />}
            {list.hasMore && !list.isLoadingNextPage && (
              <AppButton
                buttonNeutral
                title={list.hasNextPageFailed ? common.tryAgainText : common.loadMoreText}
                onPress={list.retryNextPage}
                touchableStyle={styles.more}
              />
            )}
          </View>
        )}
      />
      {/* Outside the list, because the page's button can also open this panel while the list is loading. */}
      <AppTwoLevelFilters
        forwardedRef={panel}
        categories={categories}
        filterCount={countSelected(categories)}
        levelOneStyle={{ height: categories.length * FILTER_ITEM_HEIGHT + FILTER_OFFSET_HEIGHT }}
        multiSelectOptionEnabled
        onApply={apply}
        onReset={(chosen) => apply(deselectAll(chosen))}
        onCancel={() => panel.current?.close()}
      />
    </>
  );
}

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
  loading: { flex: 0, padding: 16 },
  more: { alignSelf: 'center', marginVertical: 12 },
});
