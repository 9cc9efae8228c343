import { type RefObject, useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { LayoutAnimation, View } from 'react-native';
import { AppHelper } from '../core/AppHelper';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { fillTerms } from '../core/languages/fillTerms';
import { containsText } from '../core/lib/containsText';
import type { Navigation } from '../core/Navigation';
import { showSnackbar } from '../core/notices';
import { DashboardWidgetKeys } from '../core/settings/DashboardWidgetKeys';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { SvgAssets } from '../core/theme/SvgAssets';
import type { LearnerModule } from '../models/module/LearnerModule';
import { TextType } from '../ui/AppText';
import type { ModalBoxHandle } from '../ui/dialogs/AppModalBox';
import { AppEmptyDataView } from '../ui/EmptyDataView';
import {
  AppTwoLevelFilters,
  FILTER_ITEM_HEIGHT,
  FILTER_OFFSET_HEIGHT,
} from '../ui/filters/AppTwoLevelFilters';
import type { FilterCategory } from '../ui/filters/FilterCategory';
import { ModuleFilterKeys } from '../ui/filters/filterKeys';
import { ModuleFilterHelper } from '../ui/filters/ModuleFilterHelper';
import { DataFetchAndDisplayPattern } from '../ui/lists/DataFetchAndDisplayPattern';
import { PlaceholderWidget } from '../ui/lists/placeholders/PlaceholderWidget';
import { ScrollView } from '../ui/lists/ScrollView';
import { useLoad } from '../ui/lists/useLoad';
import { useRefreshEvents } from '../ui/lists/useRefreshEvents';
import { SkillModuleSections } from './SkillModuleSections';
import { fetchSkillModules, openSkillModule, toModuleSections } from './skillModules';
import { skillSorts } from './skillSorts';
import { useOfflineModuleIds } from './useOfflineModuleIds';

export interface MySkillLearningProps {
  skillId: number | string;
  navigation: Navigation;
  searchText?: string;
  /** One of `MY_SKILL_LEARNING_KEYS`; without it the modules keep the server's order. */
  sortBy?: string;
  /** The parent page draws the button that opens this panel, with the number of filters on it. */
  setFilterRef: (panel: RefObject<ModalBoxHandle | null>) => void;
  setFilterCount: (count: number) => void;
  /** Called after each load: without modules, the parent hides its filter button. */
  showFilter: (hasModules: boolean) => void;
  onClickExplore: () => void;
}

const { MODULE_STATUS, PRIMARY_TAGS, SECONDARY_TAGS, PUBLISH_DATE, MODULE_DUE_DATE, COURSE_PROVIDER } =
  ModuleFilterKeys;
const filterKeys = [
  MODULE_STATUS,
  PRIMARY_TAGS,
  SECONDARY_TAGS,
  PUBLISH_DATE,
  MODULE_DUE_DATE,
  COURSE_PROVIDER,
];

const NONE: LearnerModule[] = [];

const EmptyView = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <AppEmptyDataView
    isSVG
    icon={SvgAssets.moduleEmptyVIEW}
    width={60}
    height={60}
    text={text}
    textType={TextType.NORMAL}
    onPress={onPress}
    disabled={!AppHelper.isExploreAvailable()}
  />
);

/** The learner's modules of one skill. Search, sort and the filter button belong to the parent page. */
export function MySkillLearning(props: MySkillLearningProps) {
  const { skillId, navigation, searchText = '', sortBy, onClickExplore } = props;
  const panel = useRef<ModalBoxHandle>(null);
  const [chosen, setChosen] = useState<FilterCategory[] | null>(null);
  const { offlineIds, refresh: refreshOfflineIds } = useOfflineModuleIds();
  const load = useLoad({ key: ['mySkillLearning', skillId], load: () => fetchSkillModules(skillId) });
  useRefreshEvents(['refreshSkillInfo'], load.refresh);

  const modules = load.data ?? NONE;
  const offered = useMemo(
    () => ModuleFilterHelper.getFilterOptionsFromModules(modules, filterKeys),
    [modules],
  );
  const categories = chosen ?? offered;
  const filtered = useMemo(
    () => ModuleFilterHelper.getFilteredModules(categories, modules, filterKeys),
    [categories, modules],
  );
  const found = useMemo(() => {
    const matching = filtered.modules.filter(({ name }) => containsText(name, searchText));
    return (sortBy && skillSorts.sortMySkillLearning(sortBy, matching)) || matching;
  }, [filtered, searchText, sortBy]);
  const sections = useMemo(() => toModuleSections(found), [found]);

  const reportCount = useEffectEvent((count: number) => props.setFilterCount(count));
  useEffect(() => reportCount(filtered.filterCount), [filtered.filterCount]);
  const reportHasModules = useEffectEvent((hasModules: boolean) => props.showFilter(hasModules));
  useEffect(() => {
    if (load.data) reportHasModules(load.data.length > 0);
  }, [load.data]);
  const greetHost = useEffectEvent(() => props.setFilterRef(panel));
  useEffect(() => {
    greetHost();
    return () => reportCount(0);
  }, []);

  const applyFilter = (edited: FilterCategory[]) => {
    setChosen(edited);
    panel.current?.close();
  };
  const resetFilter = () => {
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    setChosen(null);
    showSnackbar({
      text: CurrentLanguage.Language.filter.filterResetText,
      backgroundColor: CurrentTheme.Theme.NEUTRALCOLOR,
    });
    panel.current?.close();
  };
  const openModule = (module: LearnerModule) =>
    openSkillModule({
      module,
      navigation,
      toDetails: module.isClassRoomModule() && module.isInWaitlist,
      onGoBack: refreshOfflineIds,
    });

  const { explore, module } = CurrentLanguage.Language;
  const noModules = () => (
    <EmptyView
      text={fillTerms(module.emptyView.noModulesAssignedToYou, { message: '' })}
      onPress={onClickExplore}
    />
  );
  const showList = () => {
    if (filtered.modules.length === 0) {
      return (
        <EmptyView text={fillTerms(explore.emptyView.noModulesFoundForFilter)} onPress={onClickExplore} />
      );
    }
    if (found.length === 0) return noModules();
    return (
      <ScrollView nestedScrollEnabled bounces={false} overScrollMode="never">
        <SkillModuleSections
          sections={sections}
          onSelectModule={openModule}
          rowProps={(one) => ({
            showUnEnrollButton: one.canShowUnenroll(),
            availableOffline: offlineIds.includes(one.moduleId ?? -1),
          })}
        />
      </ScrollView>
    );
  };
  return (
    <DataFetchAndDisplayPattern
      loadingState={load.loadingState}
      retry={load.retry}
      showFetchingMessage={() => (
        <PlaceholderWidget widgetKey={DashboardWidgetKeys.TODO} horizontal={false} numberOfItems={6} />
      )}
      showEmptyData={noModules}
      showData={() => (
        <View style={styles.page}>
          {showList()}
          {categories.length > 0 && (
            <AppTwoLevelFilters
              forwardedRef={panel}
              categories={categories}
              levelOneStyle={{ height: categories.length * FILTER_ITEM_HEIGHT + FILTER_OFFSET_HEIGHT }}
              multiSelectOptionEnabled
              onApply={applyFilter}
              onReset={resetFilter}
              onCancel={() => panel.current?.close()}
            />
          )}
        </View>
      )}
    />
  );
}

const styles = AppStyleSheet.create({ page: { flex: 1 } });
