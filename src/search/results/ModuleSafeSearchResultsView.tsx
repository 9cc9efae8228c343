import { useEffect, useReducer, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { showSnackbar } from '../../core/notices';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ExploreModuleListingUnderASkill } from '../../modules/lists/ExploreModuleListingUnderASkill';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AppTwoLevelFilters } from '../../ui/filters/AppTwoLevelFilters';
import { FilterSortButton } from '../../ui/filters/FilterSortButton';
import { DataFetchAndDisplayPattern, LoadingState } from '../../ui/lists/DataFetchAndDisplayPattern';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { getSafeSearchResults } from '../requests';
import { emptySafeSearch, moduleSafeSearchReducer, SafeSearchActions } from './moduleSafeSearchReducer';
import { NoResultsView, ResultCount, ResultPlaceholder } from './resultViews';
import { showArtifactResults } from './showArtifactResults';
import { useLatestReply } from './useLatestReply';

interface ModuleSafeSearchResultsViewProps {
  searchText: string;
  /** 0 for all skills. */
  skillId?: number | string;
  navigation: Navigation;
  canShowActivityName: boolean;
  canShowSkillName: boolean;
  hideSearchResultText?: boolean;
}

/** Modules found by a search that returns everything at once, without sorting and filters on the server. */
export function ModuleSafeSearchResultsView(props: ModuleSafeSearchResultsViewProps) {
  const { searchText, navigation, skillId } = props;
  const [state, dispatch] = useReducer(moduleSafeSearchReducer, emptySafeSearch);
  const { searchResults, allSearchResults, filterCategories, filterCount } = state;
  // The search text of the results on screen, which stay until those for a new text arrive.
  const [foundFor, setFoundFor] = useState(searchText);
  const panel = useRef<ModalBoxHandle>(null);
  const { terms, module, filter } = CurrentLanguage.Language;

  const answer = useLatestReply(
    `${searchText}/${skillId}`,
    () => getSafeSearchResults(searchText, skillId),
    (records) => {
      if (records.length === 0) showArtifactResults(navigation);
      setFoundFor(searchText);
      dispatch({ type: SafeSearchActions.SAFE_SEARCH, payload: records });
    },
  );
  const count = answer.hasFailed ? 0 : allSearchResults.length;
  const title = count > 0 ? module.moduleNameWithResultCountText : terms.modules;
  useEffect(() => {
    navigation.setOptions({ title: fillTerms(title, { count }) });
  }, [navigation, title, count]);
  useRefreshEvents(['refreshSearchResults', 'refreshSearchResult'], answer.askAgain);

  const showData = () => (
    <View style={styles.page}>
      {!props.hideSearchResultText && (
        <ResultCount
          count={searchResults.length}
          searchText={searchResults.length === allSearchResults.length ? foundFor : undefined}
        />
      )}
      <ExploreModuleListingUnderASkill
        scrollTypeHorizontal={false}
        modules={searchResults}
        navigation={navigation}
        showEnrollButton={false}
        isInResultsMode={props.canShowActivityName}
        canShowSkillName={props.canShowSkillName}
        isFromSearch
      />
      <FilterSortButton
        showSort={false}
        filterCount={filterCount}
        onPressFilterButton={() => panel.current?.open()}
      />
      <AppTwoLevelFilters
        forwardedRef={panel}
        categories={filterCategories}
        filterCount={filterCount}
        onApply={(categories) => {
          panel.current?.close();
          dispatch({ type: SafeSearchActions.APPLY_FILTER, payload: categories });
        }}
        onCancel={() => panel.current?.close()}
        onReset={(categories) => {
          panel.current?.close();
          dispatch({ type: SafeSearchActions.RESET_FILTER, payload: { categories } });
          showSnackbar({ text: filter.filterResetText, backgroundColor: CurrentTheme.Theme.NEUTRALCOLOR });
        }}
      />
    </View>
  );

  return (
    <DataFetchAndDisplayPattern
      loadingState={answer.hasFailed ? LoadingState.OFFLINE_NOT_AVAILABLE : state.loadingState}
      retry={answer.askAgain}
      showFetchingMessage={() => <ResultPlaceholder />}
      showEmptyData={() => <NoResultsView />}
      showData={showData}
    />
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
