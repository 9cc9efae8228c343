import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { readList } from '../../core/lib/readValues';
import { showAlert } from '../../core/notices';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { Activity } from '../../models/activity/Activity';
import { closeScreensAbove } from '../../shell/navigation/closeScreensAbove';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { openActivities } from '../../shell/navigation/openActivities';
import { RouteNames } from '../../shell/RouteNames';
import { registry, type ScreenProps } from '../../shell/registry';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { OrientationHelper } from '../../ui/OrientationHelper';
import { useBackPress } from '../../ui/useBackPress';
import { useLatest } from '../../ui/useLatest';
import { isActivity } from '../activity/openedActivity';
import { activityRouteParams } from './activityRouteParams';
import { areMandatoryActivitiesCompleted, canAccessActivity, isActivityCompleted } from './activityStates';
import type { OpenModule, SelectedModule } from './openingOf';
import { PlayerPane } from './playerPanes';
import { useModuleProgress } from './useModuleProgress';

interface ModulePlayerOptions extends ScreenProps<'ACTIVITIES_VIEW'> {
  opening: OpenModule;
  selected: SelectedModule;
  isVersionSwitch: boolean;
  reload: () => void;
  leave: () => void;
}

interface LeaveOptions {
  canShowPopUp?: boolean;
  goBackToActivityList?: boolean;
}

/** Opens a module's activities one after the other. */
export function useModulePlayer(options: ModulePlayerOptions) {
  const { opening, selected, isVersionSwitch, reload, navigation, route } = options;
  const { module, activities } = opening;
  const { isHostedModule = false, moocModuleId, moocPartnerId } = route.params!;
  const [currentActivityIndex, setCurrentActivityIndex] = useState(-1);
  const [pane, setPane] = useState<PlayerPane>(PlayerPane.MODULELAUNCHVIEW);
  const progress = useModuleProgress({ opening, selected, isHostedModule, reload });
  const isFocused = useIsFocused();

  const isModuleThemeAvailable =
    module.selectedTheme > 0 &&
    readList(ApplicationSettingsHelper.moduleThemesConfiguration).length > 0 &&
    AppHelper.getOnlineStatus();
  const [hasLaunchView] = useState(
    isModuleThemeAvailable && !isVersionSwitch && opening.indexToOpen < 0 && !module.completedOn,
  );

  const openActivity = (index: number) => {
    const listed = activities[index];
    if (!listed) return;
    const about = activityRouteParams({
      index,
      opening,
      selected,
      isHostedModule,
      moocModuleId,
      moocPartnerId,
    });
    const markInProgress = (activityId: number) => latest.current.markInProgress(index, activityId);
    const callbacks = {
      onBack: () => latest.current.backToList(),
      onNext: () => latest.current.leadOn(index),
      onExitModuleOrActivity: () => latest.current.backToList(),
      onUpdateActivityConsumed: (
        _activityId: number,
        variantActivityId: number,
        displayedActivityId: number,
      ) => latest.current.markConsumed(variantActivityId, displayedActivityId),
      onChangeLanguage: markInProgress,
      onAnyActivityOpened: () => markInProgress(about.activity.activityId),
      onResetQuiz: () => latest.current.resetQuiz(index, listed.activityId),
    };
    const { isLaunched = false } = opening;
    // If the activity is already open, go there: with a second copy, the first one could later overwrite
    // newer answers with its old ones. Partners' activities are left out, as their ids may equal ours.
    const opened = openActivities().find(
      (one) =>
        (isLaunched ? !one.isHostedModule : !one.moduleId) && isActivity(about.activity.activityId, one),
    );
    if (opened) {
      const { mappingType, liveSessionId } = selected;
      // Close the activity from which the learner comes, as usual when the next one opens.
      if (currentActivityIndex >= 0) closeScreensAbove(navigation, route.key);
      navigation.navigate(RouteNames.REVAMP_ACTIVITY_VIEW, {
        ...opened,
        ...callbacks,
        onNext: callbacks.onBack,
        currentActivityIndex: about.currentActivityIndex,
        totalNoOfActivities: about.totalNoOfActivities,
        // Notify both the module and the live class of the completion. Leave out `activityToTrigger`: with
        // it, the route would get another id and open a second copy.
        ...(isLaunched && {
          selectedModule: { topic: opened.selectedModule?.topic, mappingType, liveSessionId },
          onUpdateActivityConsumed: (...ids: Parameters<typeof callbacks.onUpdateActivityConsumed>) => {
            opened.onUpdateActivityConsumed?.(...ids);
            callbacks.onUpdateActivityConsumed(...ids);
          },
        }),
      });
    } else {
      navigateToScreen(navigation, RouteNames.REVAMP_ACTIVITY_VIEW, {
        ...about,
        // In a live session, the player uses this to notify the teacher when the learner has handed in.
        selectedModule: selected,
        ...callbacks,
      });
    }
    markInProgress(about.activity.activityId);
    listed.isFirstTimeCompletion = false;
    setCurrentActivityIndex(index);
    setPane(PlayerPane.ACTIVITY);
  };

  // Only closes the activity. `returnToList` does the rest when this screen is in front, however the activity
  // was closed.
  const backToList = () => closeScreensAbove(navigation, route.key);

  const goOn = (index: number) => {
    if (canAccessActivity(module, activities, index + 1)) openActivity(index + 1);
    else backToList();
  };
  /**
   * Called when the completion video ends. The connection may be lost by then, so check that the next
   * activity can be opened.
   */
  const goOnFromCelebration = (index: number) => {
    const type = activities[index + 1]?.activityType;
    if (AppHelper.getOnlineStatus() || Activity.canMakeActivityOffline(type)) goOn(index);
    else backToList();
  };
  const leadOn = (index: number) => {
    const hasNextActivity = index < activities.length - 1;
    const canCelebrate = isModuleThemeAvailable && isActivityCompleted(module, activities, index);
    if (!canCelebrate || !registry.screens().ACTIVITY_THEMES_COMPLETION_VIEW?.load) {
      goOn(index);
      return;
    }
    navigateToScreen(navigation, RouteNames.ACTIVITY_THEMES_COMPLETION_VIEW, {
      isModuleCompleted: areMandatoryActivitiesCompleted(opening),
      hasNextActivity,
      canLearnerAccessNextActivity: canAccessActivity(module, activities, index + 1),
      videoUrl: hasNextActivity
        ? module.getActivityCompletionUrl(index + 1)
        : module.getModuleCompletionUrl(),
      nextActivity: activities[index + 1],
      swiperViewIndex: pane,
      canShowDoneButton: !hasNextActivity,
      onNavigateToNextActivity: () => latest.current.goOnFromCelebration(index),
    });
  };

  const { leave } = options;
  const leaveWithConfirmation = ({ canShowPopUp, goBackToActivityList }: LeaveOptions = {}) => {
    const exit = goBackToActivityList ? backToList : leave;
    if (!canShowPopUp) {
      exit();
      return;
    }
    const { common, module: texts } = CurrentLanguage.Language;
    const { closeActivityConfirmationText, closeModuleConfirmationText } = texts.alert;
    showAlert({
      title: common.alert.closeConfirmationText,
      message: goBackToActivityList ? closeActivityConfirmationText : fillTerms(closeModuleConfirmationText),
      buttons: [
        { text: common.noText, style: 'cancel' },
        { text: common.yesText, onPress: exit },
      ],
      isCancelable: true,
    });
  };

  // An activity can outlast several reloads of the module, so its callbacks must use the newest data.
  const latest = useLatest({ backToList, leadOn, goOnFromCelebration, ...progress });

  const launch = useEffectEvent(() => {
    if (!hasLaunchView) setPane(PlayerPane.ACTIVITYLIST);
    if (opening.indexToOpen >= 0) openActivity(opening.indexToOpen);
  });
  // Runs after the first render: the list starts an activity by itself when `pane` changes, so the list has
  // to be there first.
  useEffect(() => launch(), []);

  const returnToList = useEffectEvent(() => {
    if (currentActivityIndex < 0) return;
    setCurrentActivityIndex(-1);
    setPane(PlayerPane.ACTIVITYLIST);
  });
  useEffect(() => {
    if (!isFocused) return;
    returnToList();
    // Only activities may be shown in landscape.
    OrientationHelper.lockToOrientation(OrientationHelper.OrientationStates.PORTRAIT);
  }, [isFocused]);

  // This screen may show the list of the same module, below the one that a live class has opened. After a
  // long absence, the learner may have continued the module on another device.
  useRefreshEvents(['launchedActivity:left', 'refreshOutdated', 'module:reset'], reload);

  const pressBack = () => {
    leave();
    return true;
  };
  useBackPress(pressBack, isFocused);

  return {
    currentActivityIndex,
    pane,
    hasLaunchView: hasLaunchView && pane === PlayerPane.MODULELAUNCHVIEW,
    showList: () => setPane(PlayerPane.ACTIVITYLIST),
    openActivity,
    leaveWithConfirmation,
  };
}
