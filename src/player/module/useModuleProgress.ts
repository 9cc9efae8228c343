import { useEffect, useEffectEvent, useReducer, useRef } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { useAppEvent } from '../../core/events/useAppEvent';
import { updateOfflineActivityData } from '../../modules/downloads/offlineProgress';
import { awaitUsage } from '../analytics/usageUnderWay';
import { wasReset } from '../moduleResets';
import { markActivityConsumed } from './activityStates';
import type { OpenModule, SelectedModule } from './openingOf';
import { forgetOwnProgress, rememberOwnProgress } from './ownProgress';

interface ModuleProgressOptions {
  opening: OpenModule;
  selected: SelectedModule;
  isHostedModule: boolean;
  reload: () => void;
}

/** Keeps track of the learner's progress in an open module, here and in its copy on the device. */
export function useModuleProgress({ opening, selected, isHostedModule, reload }: ModuleProgressOptions) {
  const { module, activities } = opening;
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  const hasChanged = useRef(false);

  // A reset also resets the copy on the device, which must not get the old progress back.
  const updateCopy = () => {
    if (!wasReset(opening)) void updateOfflineActivityData(module);
  };
  const changeActivities = (change: () => void) => {
    change();
    redraw();
    updateCopy();
  };
  const markInProgress = (index: number, activityId: number) => {
    if (module.areAllActivitiesNotStarted()) hasChanged.current = true;
    changeActivities(() => module.setActivityIsInProgress(index, activityId));
  };
  const markConsumed = (variantActivityId: number, displayedActivityId: number) => {
    hasChanged.current = true;
    changeActivities(() => markActivityConsumed(module, activities, variantActivityId, displayedActivityId));
    // Offline nothing is remembered: the server may refuse the answers later, and then the module's next
    // reply has to take the completion back.
    if (!AppHelper.getOnlineStatus()) return;
    const repeat = (loaded: OpenModule) => {
      markActivityConsumed(loaded.module, loaded.activities, variantActivityId, displayedActivityId);
      // Otherwise, the list would start the activity again by itself.
      const toStart = loaded.activities[loaded.indexToStart];
      if (toStart?.activityId === displayedActivityId) loaded.indexToStart = -1;
    };
    rememberOwnProgress({ ...selected, isHostedModule }, repeat, awaitUsage(variantActivityId));
  };
  /** The quiz may have been completed in another language than that of the list. */
  const resetQuiz = (index: number, listedId: number) => {
    hasChanged.current = true;
    forgetOwnProgress({ ...selected, isHostedModule });
    const openedLast = module.getPreferredActivityFromAVariant(module.getVariantInfoOfAnActivity(index));
    changeActivities(() => {
      for (const activityId of new Set([listedId, openedLast?.activityId ?? listedId])) {
        module.setActivityIsInProgressOnQuizReset(index, activityId);
      }
    });
  };

  const close = useEffectEvent(() => {
    if (!hasChanged.current) return;
    if (opening.isLaunched) AppEvents.fire('launchedActivity:left');
    fireRefreshEvents('closedModule');
    updateCopy();
  });
  useEffect(() => () => close(), []);

  const markChanged = () => {
    hasChanged.current = true;
  };
  const markChangedAndReload = () => {
    markChanged();
    reload();
  };
  useAppEvent('onActivityConsumed', markChanged);
  useAppEvent('updateAnalyticsUpdated:webView', markChanged);
  useAppEvent('refreshAfterQuizV2Complete', markChangedAndReload);
  useAppEvent('refreshAfterScromActivityCompletion', markChangedAndReload);

  return { markInProgress, markConsumed, resetQuiz };
}
