import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { Utilities } from '../../core/utilities/Utilities';
import { useKeepAwake } from '../../media/players/useKeepAwake';
import { closeOwnScreen } from '../../shell/navigation/ownScreen';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { useSecureWindow } from '../../shell/useSecureWindow';
import { ViewFeatureNotSupported } from '../../shell/ViewFeatureNotSupported';
import { StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { ActivityPlayerHelpers } from '../ActivityPlayerHelpers';
import { useDueDateChecker } from '../frame/useDueDateChecker';
import { ActivityRendererView } from './ActivityRendererView';
import { openedActivity } from './openedActivity';

/** Shows one open activity. If a notification has opened it, most of the parameters are missing. */
export function ActivityView({ navigation, route }: ScreenProps<'REVAMP_ACTIVITY_VIEW'>) {
  const params = route.params ?? {};
  const { moduleDueDate, isDueLockNeeded = false, isCompleted = false } = params;
  useKeepAwake(true);
  useSecureWindow(RouteNames.REVAMP_ACTIVITY_VIEW);
  /**
   * Whether the module's list of activities is the screen right below. A notification may open the activity
   * over another screen.
   */
  const isOverPlayer = () => {
    const { routes }: { routes: { key: string; name: string }[] } = navigation.getState();
    const position = routes.findIndex(({ key }) => key === route.key);
    return routes[position - 1]?.name === RouteNames.ACTIVITIES_VIEW;
  };
  const leaveModule = () => closeOwnScreen(navigation, isOverPlayer() ? 2 : 1);
  useDueDateChecker({ moduleDueDate, isDueLockNeeded, isCompleted, leave: leaveModule });

  const activity = openedActivity(params);
  if (!activity?.activityId) return <ViewFeatureNotSupported navigation={navigation} route={route} />;

  const goBack = () => closeOwnScreen(navigation);
  /**
   * The learner may have opened another screen while the last save was under way. Then only the activity
   * closes.
   */
  const leadingTo = (next: () => void) => () =>
    navigation.isFocused() && isOverPlayer() ? next() : goBack();
  /** A notification may have opened the activity over its module's list, which then knows nothing of it. */
  const reloadLists = () => AppEvents.fire('launchedActivity:left');
  const { activityId } = activity;
  return (
    <View style={styles.screen}>
      {/* The module's list hides the status bar, too, but may be missing after a notification. */}
      {PlatformHelper.isiOS() && <StatusBarConfiguration hide />}
      <ActivityRendererView
        key={activityId}
        navigation={navigation}
        route={route}
        user={AppHelper.getAppUser()}
        activityId={activityId}
        activityName={activity.name ?? ''}
        activityType={Number(activity.activityType)}
        activityVolume={params.activityVolume ?? 0}
        metaInformation={activity.metaInformation ?? ''}
        estimatedDuration={params.estimatedDuration}
        isNewActivity={params.isNewActivity ?? false}
        currentIsInProgress={params.currentIsInProgress ?? false}
        isToComplete={params.isToComplete ?? false}
        moduleId={params.moduleId ?? 0}
        moduleType={params.moduleType}
        isHostedModule={params.isHostedModule === true}
        isGoOneModule={params.isGoOneModule ?? false}
        currentActivityIndex={params.currentActivityIndex ?? 0}
        totalNoOfActivities={params.totalNoOfActivities ?? 0}
        canShowFooterNavigation={params.canShowFooterNavigation ?? false}
        isNextActivityMandatory={params.isNextActivityMandatory ?? false}
        canAccessNextActivityWithRespectToRigidFlow={
          params.canAccessNextActivityWithRespectToRigidFlow ?? false
        }
        isThisTheLastActivityToComplete={params.isThisTheLastActivityToComplete ?? false}
        displayedActivityId={params.displayedActivityId ?? activityId}
        activityVariantsInfo={params.activityVariantsInfo ?? []}
        contentLanguageOfPreferredActivityOfAVariant={
          activity.mappingMetadata?.contentLanguage ?? ActivityPlayerHelpers.getDefaultLanguage()
        }
        hasUserAccessedAnyVariantOfActivity={params.hasUserAccessedAnyVariantOfActivity ?? false}
        onBack={leadingTo(params.onBack ?? goBack)}
        onNext={leadingTo(params.onNext ?? goBack)}
        onExitModuleOrActivity={leadingTo(params.onExitModuleOrActivity ?? goBack)}
        onUpdateActivityConsumed={params.onUpdateActivityConsumed ?? reloadLists}
        onChangeLanguage={params.onChangeLanguage ?? Utilities.emptyFn}
        onAnyActivityOpened={params.onAnyActivityOpened ?? Utilities.emptyFn}
        onResetQuiz={params.onResetQuiz ?? reloadLists}
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  screen: { flex: 1, zIndex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
});
