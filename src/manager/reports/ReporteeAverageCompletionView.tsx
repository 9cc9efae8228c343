import { useCallback, useMemo, useRef, useState } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { containsText } from '../../core/lib/containsText';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { dismissInForms } from '../../platform/keyboard';
import { useHeaderSearch } from '../../shell/navigation/headers/useHeaderSearch';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { TextType } from '../../ui/AppText';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import type { FilterCategory } from '../../ui/filters/FilterCategory';
import { ModuleFilterKeys } from '../../ui/filters/filterKeys';
import { ModuleFilterHelper } from '../../ui/filters/ModuleFilterHelper';
import { SORT_ORDER_TYPES } from '../../ui/filters/sortKeys';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List, type ListRef } from '../../ui/lists/List';
import { useLoad } from '../../ui/lists/useLoad';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { PeopleReporteeType } from '../PeopleReporteeType';
import { ListControls, type Sort } from './ListControls';
import { orShowFailure } from './orShowFailure';
import { lastMonth, RangeSelectionView } from './RangeSelectionView';
import { ReporteeAverageCompletionItem } from './ReporteeAverageCompletionItem';
import { getOrganisationReportByModules, type ModuleTeamReport, type Period } from './requests';
import { lowerCase, sortRows } from './sortRows';

const filterKeys = [ModuleFilterKeys.MODULE_TYPE, ModuleFilterKeys.SKILL_NAME];
const sorts = () => [
  {
    key: 'moduleName',
    display: CurrentLanguage.Language.peopleAnalytics.moduleNameSort,
    order: SORT_ORDER_TYPES.ASCENDING,
  },
];
const NONE: ModuleTeamReport[] = [];

const Separator = () => <View style={styles.separator} />;

/** How a manager's people are doing, module by module, within a period. */
export function ReporteeAverageCompletionView(props: ScreenProps<'REPORTEE_AVERAGE_COMPLETION_VIEW'>) {
  const { navigation, route } = props;
  const { managerTypeId = -1, reporteeType = PeopleReporteeType.EVERYONE } = route.params ?? {};
  const { module: moduleTexts, peopleAnalytics } = CurrentLanguage.Language;
  const [period, setPeriod] = useState(lastMonth);
  const [sort, setSort] = useState<Sort>({ by: 'moduleName', order: SORT_ORDER_TYPES.ASCENDING });
  const [chosen, setChosen] = useState<FilterCategory[]>();
  const list = useRef<ListRef<ModuleTeamReport>>(null);
  const { searchText } = useHeaderSearch(navigation, {
    placeholderText: fillTerms(peopleAnalytics.searchModule),
    title: peopleAnalytics.averageCompletion,
    isSubmitted: true,
  });
  const load = useLoad({
    key: ['reportByModules', AppHelper.getAppUser().userId, managerTypeId, reporteeType, period],
    load: () =>
      orShowFailure(
        getOrganisationReportByModules({ managerTypeId, reporteeType }, period),
        moduleTexts.failedLoadingModuleDetails,
      ),
  });
  useRefreshEvents(['refreshOutdated'], load.refresh);

  const all = load.data ?? NONE;
  const categories = useMemo(
    () => chosen ?? ModuleFilterHelper.getFilterOptionsFromModules(all, filterKeys),
    [chosen, all],
  );
  const { modules, filterCount } = ModuleFilterHelper.getFilteredModules(categories, all, filterKeys);
  const found = modules.filter(({ moduleName }) => containsText(moduleName, searchText));
  const shown = sortRows(found, sort.order, ({ moduleName }) => lowerCase(moduleName));

  const changePeriod = (next: Period) => {
    setPeriod(next);
    setChosen(undefined);
  };
  const openLearners = useCallback(
    ({ moduleId, moduleName }: ModuleTeamReport) =>
      navigateToScreen(navigation, RouteNames.REPORTEE_MODULE_LEARNERS_VIEW, {
        moduleId,
        managerTypeId,
        reporteeType,
        title: moduleName,
      }),
    [navigation, managerTypeId, reporteeType],
  );

  const showEmptyData = () => (
    <AppEmptyDataView
      isSVG
      icon={SvgAssets.moduleEmptyVIEW}
      width={60}
      height={60}
      textType={TextType.NORMAL}
      text={fillTerms(moduleTexts.emptyView.noModulesAssignedToYou, { message: '' })}
      ctrStyle={styles.nothing}
    />
  );
  return (
    <View style={styles.screen}>
      <RangeSelectionView period={period} onChange={changePeriod} />
      <DataFetchAndDisplayPattern
        {...load}
        showEmptyData={showEmptyData}
        showData={() => (
          <>
            {shown.length === 0 ? (
              showEmptyData()
            ) : (
              <List
                // With a new key, the list starts at the top again after a search.
                key={searchText}
                ref={list}
                items={shown}
                keyExtractor={({ moduleId }) => String(moduleId)}
                ItemSeparatorComponent={Separator}
                contentContainerStyle={styles.rows}
                keyboardDismissMode={dismissInForms}
                renderItem={({ item }) => (
                  <ReporteeAverageCompletionItem module={item} onPress={openLearners} />
                )}
              />
            )}
            <ListControls
              list={list}
              categories={categories}
              filterCount={filterCount}
              onFilter={setChosen}
              sorts={sorts()}
              sort={sort}
              onSort={setSort}
              canSort={shown.length > 0}
            />
          </>
        )}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.WHITE },
  nothing: { backgroundColor: Theme.WHITE },
  rows: { padding: 16 },
  separator: { height: 14 },
});
