import { useEffect, useMemo } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { EMPTY_VIEW_FONT_ICON_SIZE } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import type { Activity, ActivityRecord } from '../../models/activity/Activity';
import type { LearnerModule } from '../../models/module/LearnerModule';
import { Module } from '../../models/module/Module';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { goBackToActivityOf } from '../../shell/navigation/openActivities';
import { RouteNames } from '../../shell/RouteNames';
import { AppText, TextType } from '../../ui/AppText';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../ui/lists/List';
import { LoadingState } from '../../ui/lists/LoadingState';
import { useLoad } from '../../ui/lists/useLoad';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { ModuleActivitiesApi } from '../ModuleActivitiesApi';
import { ActivityRow } from './ActivityRow';
import {
  canOpenClassroomActivity,
  getSectionData,
  type ListedActivity,
  listActivities,
} from './moduleActivities';

interface ModuleActivitiesTabViewProps {
  moduleData: LearnerModule;
  /** Whether every activity can be opened. */
  allowActivitySelection: boolean;
  navigation: Navigation;
  /** Shows the given `activities` instead of loading them. */
  isClassroomDetailedView?: boolean;
  activities?: readonly (Activity | ActivityRecord)[];
  /** One of `LearnerModule.EnrollmentStatus`. */
  enrollStatus?: number;
  onUpdateLanguagesCountForActivities?: (languages: readonly unknown[]) => void;
  /** Called when the learner comes back from an activity of a classroom module. */
  onUpdate?: () => void;
}

interface Heading {
  heading: string;
}
interface Row extends ListedActivity {
  /** The row's position within its section. */
  index: number;
  isLast: boolean;
}

const NONE: readonly ActivityRecord[] = [];
const never = () => false;
const isHeading = (item: Heading | Row): item is Heading => 'heading' in item;
const keyOf = (item: Heading | Row) =>
  isHeading(item) ? item.heading : `${item.activity.activityId}-${item.activity.activityType}`;
const typeOf = (item: Heading | Row) => (isHeading(item) ? 'heading' : 'row');

const toRows = (listed: readonly ListedActivity[]): Row[] =>
  listed.map((entry, index) => ({ ...entry, index, isLast: index === listed.length - 1 }));

const toSections = (listed: readonly ListedActivity[]): (Heading | Row)[] =>
  getSectionData(listed).flatMap(({ data }) => {
    const heading = Module.getClassroomModuleActivityMappedTypeName(data[0].activity);
    return heading ? [{ heading }, ...toRows(data)] : toRows(data);
  });

const isValid = (activity: Activity) => activity.isValid === true;

function NoActivities({ isClassroom }: { isClassroom: boolean }) {
  const { emptyView } = CurrentLanguage.Language.module;
  return (
    <AppEmptyDataView
      fontIcon
      icon={ImageAssets.activitySVG}
      size={EMPTY_VIEW_FONT_ICON_SIZE}
      tintColor={CurrentTheme.Theme.TEXTCOLOR}
      text={isClassroom ? emptyView.noTrainingMaterialsAvailable : fillTerms(emptyView.noActivitiesAvailable)}
    />
  );
}

/** The activities of a module. A press opens the player at that activity. */
export function ModuleActivitiesTabView(props: ModuleActivitiesTabViewProps) {
  const { moduleData, allowActivitySelection, navigation, enrollStatus, onUpdate } = props;
  const { isClassroomDetailedView = false, activities = NONE, onUpdateLanguagesCountForActivities } = props;
  const { moduleId, moduleType, moduleImageUrl } = moduleData;
  const isClassroom = moduleData.isClassRoomModule();

  const load = useLoad({
    key: ['moduleActivities', moduleId],
    load: () => ModuleActivitiesApi.getActivitiesUnderModuleForLearner(moduleId),
    isEmpty: never,
    isEnabled: !isClassroomDetailedView,
  });
  useRefreshEvents(['refreshModuleActivitiesTabView'], load.refresh);
  const { data } = load;
  const { listed, languages } = useMemo(
    () => (isClassroomDetailedView ? listActivities(activities) : listActivities(data ?? NONE, isValid)),
    [isClassroomDetailedView, activities, data],
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each reply
  useEffect(() => {
    if (data) onUpdateLanguagesCountForActivities?.(languages);
  }, [languages]);

  const open = ({ activity, index }: Row) => {
    if (goBackToActivityOf(moduleId, navigation)) return;
    const { activityId, mappingType, estimatedDuration, isInProgress } = activity;
    if (isClassroom) {
      navigateToScreen(navigation, RouteNames.ACTIVITIES_VIEW, {
        selectedModule: {
          moduleId,
          moduleType,
          activityToTrigger: activityId,
          mappingType,
          activityIndex: index,
        },
        onExit: () => onUpdate?.(),
      });
      return;
    }
    navigateToScreen(navigation, RouteNames.ACTIVITIES_VIEW, {
      selectedModule: {
        moduleImageUrl,
        moduleId,
        moduleType,
        activityIdToTrigger: activityId,
        isNewActivity: !isInProgress,
        estimatedDuration,
      },
    });
  };

  const draw = ({ item }: { item: Heading | Row }) => {
    if (isHeading(item)) {
      return (
        <AppText type={TextType.BOLD} accessibilityRole="header" style={styles.heading}>
          {item.heading}
        </AppText>
      );
    }
    const isOpen =
      allowActivitySelection ||
      (isClassroom && canOpenClassroomActivity(item.activity, moduleData, enrollStatus));
    return (
      <ActivityRow
        listed={item}
        isClassroom={isClassroom}
        isLast={item.isLast}
        onPress={isOpen ? () => open(item) : undefined}
      />
    );
  };

  const items = isClassroom ? toSections(listed) : toRows(listed);
  return (
    <View style={styles.tab}>
      <DataFetchAndDisplayPattern
        {...load}
        loadingState={isClassroomDetailedView ? LoadingState.FETCHED_AND_AVAILABLE : load.loadingState}
        showFetchingMessage={() => (
          <AppText type={TextType.NORMAL} accessibilityLiveRegion="polite" style={styles.loading}>
            {CurrentLanguage.Language.activity.loadingActivities}
          </AppText>
        )}
        showData={() =>
          items.length === 0 ? (
            <NoActivities isClassroom={isClassroom} />
          ) : (
            <List
              items={items}
              areRowsReused
              keyExtractor={keyOf}
              getItemType={typeOf}
              renderItem={draw}
              refresh={isClassroomDetailedView ? undefined : load.refresh}
              isRefreshing={load.isRefreshing}
              contentContainerStyle={styles.list}
            />
          )
        }
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  tab: { flex: 1 },
  loading: { padding: 24, textAlign: 'center', color: Theme.TEXTCOLORTWO },
  list: { padding: 16 },
  heading: { paddingTop: 12, paddingBottom: 8, color: Theme.TEXTCOLOR },
});
