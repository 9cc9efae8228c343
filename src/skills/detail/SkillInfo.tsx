import { type RefObject, useEffect, useEffectEvent, useRef } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { showSnackbar } from '../../core/notices';
import { DashboardWidgetKeys } from '../../core/settings/DashboardWidgetKeys';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { EMPTY_VIEW_ICON_HEIGHT, EMPTY_VIEW_ICON_WIDTH } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import type { LearnerModule } from '../../models/module/LearnerModule';
import { AppText, TextType } from '../../ui/AppText';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import {
  AppTwoLevelFilters,
  FILTER_ITEM_HEIGHT,
  FILTER_OFFSET_HEIGHT,
} from '../../ui/filters/AppTwoLevelFilters';
import { SortOptionsPopup } from '../../ui/filters/SortOptionsPopup';
import { MODULE_SORT_OPTION_KEYS, SORT_ORDER_TYPES, type SortOrder } from '../../ui/filters/sortKeys';
import { plainText } from '../../ui/html/plainText';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { PlaceholderWidget } from '../../ui/lists/placeholders/PlaceholderWidget';
import { Touchable } from '../../ui/Touchable';
import { SkillModuleSections } from '../SkillModuleSections';
import { openSkillModule, toModuleSections } from '../skillModules';
import { useOfflineModuleIds } from '../useOfflineModuleIds';
import { useSkillInfo } from './useSkillInfo';

type PanelReference = RefObject<ModalBoxHandle | null>;

export interface SkillInfoProps {
  skillId: number;
  skillDescription?: string;
  navigation: Navigation;
  /** Left out if there is nothing to explore. */
  onClickExplore?: () => void;
  /** The parent page draws the bar that opens the filter and sort panels and shows what is chosen there. */
  setFilterRef: (reference: PanelReference) => void;
  setSortRef: (reference: PanelReference) => void;
  setFilterCount: (count: number) => void;
  setSortDisplay: (label: string) => void;
  showFilter: (hasModules: boolean) => void;
}

function sortOptions() {
  const { filter } = CurrentLanguage.Language;
  const { DUE_DATE, ENROLLMENT_DATE, RECENTLY_ACCESSED } = MODULE_SORT_OPTION_KEYS;
  const order = SORT_ORDER_TYPES.ASCENDING;
  return [
    { key: DUE_DATE, display: filter.dueDate, order },
    { key: ENROLLMENT_DATE, display: filter.enrollmentDate, order },
    { key: RECENTLY_ACCESSED, display: filter.recentlyAccessed },
  ];
}

function Description({ text }: { text: string }) {
  const { module } = CurrentLanguage.Language;
  const showAll = () => AppAlert.show({ title: fillTerms(module.skillDescription), message: text });
  return (
    <View style={styles.description}>
      <AppText type={TextType.SEMIBOLD} accessibilityRole="header" style={styles.heading}>
        {fillTerms(module.aboutTheSkill)}
      </AppText>
      <Touchable onPress={showAll} testID="skill-description">
        <AppText numberOfLines={3} style={styles.about}>
          {text}
        </AppText>
      </Touchable>
    </View>
  );
}

function EmptyView({ text, onPress }: { text?: string; onPress?: () => void }) {
  const { module } = CurrentLanguage.Language;
  const canExplore = Boolean(onPress) && AppHelper.isExploreAvailable();
  const message = canExplore ? fillTerms(module.emptyView.tapAnyWhereToExplore) : '';
  return (
    <AppEmptyDataView
      isSVG
      icon={SvgAssets.moduleEmptyVIEW}
      width={EMPTY_VIEW_ICON_WIDTH}
      height={EMPTY_VIEW_ICON_HEIGHT}
      text={text ?? fillTerms(module.emptyView.noModulesAssignedToYou, { message }).trim()}
      textType={TextType.NORMAL}
      disabled={!canExplore}
      onPress={onPress}
      testID="skill-modules-empty"
    />
  );
}

/** A skill's description and the learner's modules of it. */
export function SkillInfo(props: SkillInfoProps) {
  const { navigation, onClickExplore } = props;
  const description = plainText(props.skillDescription);
  const info = useSkillInfo(props);
  const offline = useOfflineModuleIds();
  const panel = useRef<ModalBoxHandle>(null);
  const sorts = useRef<ModalBoxHandle>(null);

  const greetHost = useEffectEvent(() => {
    props.setFilterRef(panel);
    props.setSortRef(sorts);
  });
  const takeLeave = useEffectEvent(() => props.setFilterCount(0));
  useEffect(() => {
    greetHost();
    return () => takeLeave();
  }, []);

  const open = (module: LearnerModule) =>
    openSkillModule({
      module,
      navigation,
      toDetails: module.isClassRoomModule(),
      onGoBack: offline.refresh,
    });
  const sort = (key: string, order?: SortOrder) => {
    info.sort(key, order);
    props.setSortDisplay(sortOptions().find((option) => option.key === key)?.display ?? '');
  };

  const { skillModules, filterCategories } = info;
  const { explore, filter } = CurrentLanguage.Language;
  const showData = () => (
    <View style={styles.page}>
      {description.trim() !== '' && <Description text={description} />}
      {skillModules.length > 0 ? (
        <SkillModuleSections
          sections={toModuleSections(skillModules)}
          onSelectModule={open}
          rowProps={(module) => ({
            showUnEnrollButton: module.canShowUnenroll(),
            availableOffline: offline.offlineIds.includes(module.moduleId),
          })}
        />
      ) : (
        <EmptyView text={fillTerms(explore.emptyView.noModulesFoundForFilter)} onPress={onClickExplore} />
      )}
    </View>
  );

  return (
    <>
      <DataFetchAndDisplayPattern
        loadingState={info.loadingState}
        retry={info.retry}
        showFetchingMessage={() => (
          <PlaceholderWidget widgetKey={DashboardWidgetKeys.TODO} horizontal={false} numberOfItems={6} />
        )}
        showEmptyData={() => <EmptyView onPress={onClickExplore} />}
        showData={showData}
      />
      {/* Outside the list, because the page's buttons also open these panels while the list is loading. */}
      {filterCategories.length > 0 && (
        <AppTwoLevelFilters
          forwardedRef={panel}
          categories={filterCategories}
          levelOneStyle={{ height: filterCategories.length * FILTER_ITEM_HEIGHT + FILTER_OFFSET_HEIGHT }}
          multiSelectOptionEnabled
          canChangeExternally
          onApply={(categories) => {
            panel.current?.close();
            info.apply(categories);
          }}
          onReset={(categories) => {
            panel.current?.close();
            info.reset(categories);
            showSnackbar({ text: filter.filterResetText, backgroundColor: CurrentTheme.Theme.NEUTRALCOLOR });
          }}
          onCancel={() => panel.current?.close()}
        />
      )}
      <SortOptionsPopup
        ref={sorts}
        options={sortOptions()}
        sortBy={info.sortBy}
        orderBy={info.order}
        onSelect={sort}
      />
    </>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  description: { padding: 12, marginBottom: 8, backgroundColor: Theme.WHITE },
  heading: { marginBottom: 4, color: Theme.TEXTCOLOR },
  about: { color: Theme.TEXTCOLORTWO },
});
