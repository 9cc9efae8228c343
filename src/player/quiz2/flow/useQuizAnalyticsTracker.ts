import { useEffect, useEffectEvent } from 'react';
import { ActivityTypes } from '../../../core/activityTypes';
import { useIsMounted } from '../../../ui/useIsMounted';
import { useLatest } from '../../../ui/useLatest';
import type { ActivityPlayerProps } from '../../ActivityPlayerProps';
import { AnalyticsTracker } from '../../analytics/AnalyticsTracker';
import type { Leaving } from '../../useLeaveActivity';
import { ViewType } from '../quizTypes';
import { useQuizStore } from '../state/QuizV2Provider';
import type { QuizRootState } from '../state/quizStore';
import { completes } from './answering';

/** A themed quiz does not report the usage of single questions. */
const NO_ITEMS = [0, 0, 0];

/**
 * Whether an earlier visit has handed in the quiz, but ended before the server knew that the activity is
 * completed.
 */
function isCompletionMissing({ quizBaseState, questionViewState }: QuizRootState) {
  const result = questionViewState.submitAllResponse;
  const settings = result.quizData?.settings;
  const onlyByPassing = settings ? settings.markCompletionOnPassing : true;
  return quizBaseState.viewType === ViewType.ResultView && completes(result, onlyByPassing);
}

/** Tracks the quiz for as long as it is open; only the time of answering counts. */
export function useQuizAnalyticsTracker(player: ActivityPlayerProps, leaving: Leaving) {
  const { state, store, answering } = useQuizStore();
  // A module may open a quiz that is open already: the player then stays and gets new props.
  const latest = useLatest(player);
  const isMounted = useIsMounted();
  const { analyticsId, viewType, isReviewQuestions } = state.quizBaseState;
  const isAnswering = viewType === ViewType.QuestionsView && !isReviewQuestions;

  const follow = useEffectEvent(() => {
    const tracker = leaving.tracker.current;
    if (!tracker) return;
    // Otherwise the clock would start again when the learner returns to the app.
    tracker.neverResume = !isAnswering;
    if (isAnswering) tracker.resumeActualTime();
    else tracker.pauseActualTime();
  });

  const start = useEffectEvent(() => {
    const tracker = new AnalyticsTracker({
      keepAnswers: () => answering.close(isMounted),
      updateCurrentUsageAnalytics: () => ({
        metaData: NO_ITEMS,
        markComplete:
          store.getState().quizBaseState.isMarkAsComplete ||
          (player.isToComplete && isCompletionMissing(store.getState())),
      }),
      onSaved: ({ markComplete }) => {
        if (!markComplete) return;
        const { activityId, displayedActivityId, onUpdateActivityConsumed } = latest.current;
        onUpdateActivityConsumed(activityId, activityId, displayedActivityId);
      },
      analyticsId,
      activityId: player.activityId,
      activityType: ActivityTypes.NEW_OBJECTIVE_QUIZ,
      moduleId: player.moduleId,
      isHostedModule: player.isHostedModule,
      isActualTimeSpent: true,
    });
    tracker.setControlTimeout();
    leaving.hold(tracker);
    player.setAnalyticsTracker(tracker);
  });
  const end = useEffectEvent(() => leaving.drop());
  useEffect(() => {
    if (analyticsId <= 0) return;
    start();
    return () => end();
  }, [analyticsId]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs again for each new tracker
  useEffect(() => follow(), [isAnswering, analyticsId]);
}
