import { useState } from 'react';
import mouseClick from '../../../../assets/sounds/mouse_click.mp3';
import { AppEvents } from '../../../core/events/AppEvents';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { showFailure } from '../../../core/showFailure';
import { logFailure } from '../../../models/logFailure';
import { randomUUID } from '../../../platform/random';
import { useLoad } from '../../../ui/lists/useLoad';
import { useBackPress } from '../../../ui/useBackPress';
import { useInView } from '../../../ui/useInView';
import { useIsMounted } from '../../../ui/useIsMounted';
import type { ActivityPlayerProps } from '../../ActivityPlayerProps';
import { useLeaveActivity } from '../../useLeaveActivity';
import { playSound } from '../playSound';
import { useQuizStore } from '../state/QuizV2Provider';
import { questionViewInitialState } from '../state/questionViewSlice';
import { openQuiz } from './openQuiz';
import { startAttempt } from './startAttempt';
import { useQuizAnalyticsTracker } from './useQuizAnalyticsTracker';
import { useUpdateExaminerToken } from './useUpdateExaminerToken';

/** Runs a quiz from its opening to its end. */
export function useQuiz(player: ActivityPlayerProps) {
  const { moduleId, activityId, isHostedModule, moduleType } = player;
  const { state, store, answering } = useQuizStore();
  const { isLoading, quizId, viewType } = state.quizBaseState;
  const [isStarting, setStarting] = useState(false);
  const isMounted = useIsMounted();
  // Makes the `key` of the load unique, because each visit has a new store and has to fill it.
  const [visit] = useState(randomUUID);
  const leaving = useLeaveActivity();
  useQuizAnalyticsTracker(player, leaving);
  useUpdateExaminerToken(quizId);

  const { error, isRefreshing, retry } = useLoad({
    key: ['themed quiz', visit],
    load: async () => {
      await openQuiz(store, answering, { moduleId, activityId, isHostedModule, moduleType });
      return true;
    },
  });

  const onStartQuiz = async () => {
    if (isStarting) return;
    setStarting(true);
    playSound(mouseClick);
    try {
      await startAttempt(store, answering, moduleType);
    } catch (failure) {
      if (!isMounted.current) return;
      logFailure('Themed quiz start', failure);
      showFailure(CurrentLanguage.Language.common.alert.somethingWentWrong);
    }
    setStarting(false);
  };

  const onLeave = () => {
    // Without a tracker, nothing else saves the answers when the learner leaves.
    if (!leaving.tracker.current && !leaving.isLeaving) {
      answering.close({ current: false }).catch(() => undefined);
    }
    leaving.leave(() => {
      // Don't look for attempts in the result: some results come without them.
      const { submitAllResponse } = store.getState().questionViewState;
      const hasResult = submitAllResponse !== questionViewInitialState.submitAllResponse;
      if (hasResult) AppEvents.fire('refreshAfterQuizV2Complete');
      player.onBack();
    });
  };
  // A full-size picture may be open over the quiz; then a back press closes only that.
  const isInView = useInView();
  useBackPress(() => {
    onLeave();
    return true;
  }, isInView);

  return {
    isLoading: isLoading && (!error || isRefreshing),
    hasFailed: Boolean(error) && !isRefreshing,
    retry,
    viewType,
    isStarting,
    onStartQuiz,
    onLeave,
    isLeaving: leaving.isLeaving,
  };
}
