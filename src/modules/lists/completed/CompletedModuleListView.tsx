import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../../core/AppHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { showSnackbar } from '../../../core/notices';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import type { LearnerModule } from '../../../models/module/LearnerModule';
import { navigateModuleItemToModule } from '../../../shell/navigation/NavigationHelper';
import type { ScreenProps } from '../../../shell/registry';
import { AppButton } from '../../../ui/AppButton';
import { TextType } from '../../../ui/AppText';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { AppEmptyDataView } from '../../../ui/EmptyDataView';
import {
  AppTwoLevelFilters,
  FILTER_ITEM_HEIGHT,
  FILTER_OFFSET_HEIGHT,
} from '../../../ui/filters/AppTwoLevelFilters';
import type { FilterCategory } from '../../../ui/filters/FilterCategory';
import { FilterSortButton } from '../../../ui/filters/FilterSortButton';
import { DataFetchAndDisplayPattern } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../../ui/lists/List';
import { PlaceholderWidget } from '../../../ui/lists/placeholders/PlaceholderWidget';
import { PlaceholderWidgetKeys } from '../../../ui/lists/placeholders/PlaceholderWidgetKeys';
import { useLoad } from '../../../ui/lists/useLoad';
import { useRefreshEvents } from '../../../ui/lists/useRefreshEvents';
import { ModuleDetailsRow } from '../../cards/ModuleDetailsRow';
import { fetchMyCompletedModules } from './requests';
import { filterBySkills, getChosenSkills, getFilterOptions } from './skillFilter';

const NONE: LearnerModule[] = [];

/** The server may list a module several times. Each row needs its own key: otherwise, it stays empty. */
function toRows(modules: LearnerModule[]) {
  const counts = new Map<string, number>();
  return modules.map((module) => {
    const id = `${module.moduleId}-${module.moduleType}`;
    const count = (counts.get(id) ?? 0) + 1;
    counts.set(id, count);
    return { module, key: `${id}-${count}` };
  });
}

interface EmptyViewProps {
  isFiltered: boolean;
  onClearFilter: () => void;
}

function EmptyView({ isFiltered, onClearFilter }: EmptyViewProps) {
  const { module, buzz } = CurrentLanguage.Language;
  const text = isFiltered ? module.completedModulesEmptyFilter : module.emptyView.completedModulesEmptyView;
  return (
    <View style={styles.page}>
      <AppEmptyDataView
        isSVG
        icon={SvgAssets.moduleCompletedVIEW}
        width={60}
        height={60}
        textType={TextType.NORMAL}
        text={fillTerms(text)}
      />
      {isFiltered && (
        <AppButton
          buttonNeutral
          title={buzz.clearFilterText}
          onPress={onClearFilter}
          touchableStyle={styles.clear}
        />
      )}
    </View>
  );
}

/**
 * The learner's completed modules, the newest first. `fromTimePeriod` and `toTimePeriod` limit them to a
 * period.
 */
export function CompletedModuleListView({ navigation, route }: ScreenProps<'MAXED_SINGLE_WIDGET_VIEW'>) {
  const { fromTimePeriod, toTimePeriod, count: told } = route.params ?? {};
  const filters = useRef<ModalBoxHandle>(null);
  const [chosen, setChosen] = useState<LearnerModule['skillId'][]>([]);
  const load = useLoad({
    key: ['completedModules', AppHelper.getAppUser().userId, fromTimePeriod, toTimePeriod],
    load: () => fetchMyCompletedModules(fromTimePeriod, toTimePeriod),
  });
  useRefreshEvents(['refreshCompletedModules'], load.refresh);

  const modules = load.data ?? NONE;
  const categories = useMemo(() => getFilterOptions(modules, chosen), [modules, chosen]);
  const rows = useMemo(
    () => toRows(filterBySkills(modules, getChosenSkills(categories))),
    [modules, categories],
  );

  const count = load.data?.length;
  const reportCount = useEffectEvent(() => navigation.setParams({ count }));
  // When the menu opens this tab, it replaces the params, and with them the count that the tab's label shows.
  useEffect(() => {
    if (count !== undefined && told !== count) reportCount();
  }, [count, told]);

  const onFilterApply = (edited: FilterCategory[]) => {
    setChosen(getChosenSkills(edited));
    filters.current?.close();
  };
  const onFilterReset = () => {
    setChosen([]);
    showSnackbar({
      text: CurrentLanguage.Language.filter.filterResetText,
      backgroundColor: CurrentTheme.Theme.NEUTRALCOLOR,
    });
  };

  return (
    <DataFetchAndDisplayPattern
      {...load}
      error={undefined}
      showFetchingMessage={() => (
        <PlaceholderWidget
          widgetKey={PlaceholderWidgetKeys.COMPLETED_MODULES}
          numberOfItems={8}
          horizontal={false}
        />
      )}
      showEmptyData={() => <EmptyView isFiltered={chosen.length > 0} onClearFilter={() => setChosen([])} />}
      showData={() => (
        <View style={styles.page}>
          <List
            items={rows}
            keyExtractor={({ key }) => key}
            showsVerticalScrollIndicator={false}
            refresh={load.refresh}
            isRefreshing={load.isRefreshing}
            renderItem={({ item: { module } }) => (
              <ModuleDetailsRow
                rowData={module}
                showDueInfo={false}
                showUnEnrollButton={module.canShowUnenroll() && !module.isComplete}
                toIncludeSkillName
                fromCompletedModule
                onPress={() => navigateModuleItemToModule(module, navigation)}
              />
            )}
          />
          <FilterSortButton
            showSort={false}
            filterCount={getChosenSkills(categories).length}
            onPressFilterButton={() => filters.current?.open()}
          />
          <AppTwoLevelFilters
            forwardedRef={filters}
            categories={categories}
            multiSelectOptionEnabled
            canChangeExternally
            levelOneStyle={{ height: categories.length * FILTER_ITEM_HEIGHT + FILTER_OFFSET_HEIGHT }}
            onApply={onFilterApply}
            onReset={onFilterReset}
            onCancel={() => filters.current?.close()}
          />
        </View>
      )}
    />
  );
}

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
  clear: { alignSelf: 'center', marginBottom: 24 },
});
