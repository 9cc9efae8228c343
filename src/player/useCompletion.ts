import { useRef, useState } from 'react';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { showFailure } from '../core/showFailure';
import type { OpenActivity } from './ActivityLoader';
import type { ActivityPlayerProps } from './ActivityPlayerProps';

interface CompletionOptions {
  player: ActivityPlayerProps;
  open: Pick<OpenActivity<unknown>, 'variantActivityId' | 'leaving'>;
  /** As it was when the activity was opened. */
  isComplete: boolean;
  /** Minutes of earlier visits. */
  cumulativeTimeSpent: number;
  /** Whether the learner did what the activity asks for. */
  isDone?: () => boolean;
  /** How long the learner sees at least that the activity is being completed. */
  completionTime?: number;
  onCompleted?: () => void;
  /** The learner is done very early, and rather stays. */
  onStay?: () => void;
}

const nothing = () => undefined;

/** What the button at an activity's foot does: it completes the activity with a last save and leads on. */
export function useCompletion({ player, open, ...options }: CompletionOptions) {
  const { isDone = () => true, onStay = nothing } = options;
  const { leaving, variantActivityId } = open;
  const isWanted = useRef(false);
  const [isComplete, setIsComplete] = useState(options.isComplete);

  const completesNow = () => isWanted.current && !options.isComplete && isDone();
  const complete = () => {
    isWanted.current = true;
    leaving.leave((isSaved) => {
      if (!isSaved) {
        isWanted.current = false;
        player.onBack();
        return;
      }
      if (completesNow()) {
        setIsComplete(true);
        player.onUpdateActivityConsumed(player.activityId, variantActivityId, player.displayedActivityId);
        options.onCompleted?.();
      } else if (player.isToComplete) {
        // By name: the next activity is open by then.
        const { description } = CurrentLanguage.Language.activity.infoIcon;
        showFailure([player.activityName, description].filter(Boolean).join(': '));
      }
      player.onNext();
    }, options.completionTime);
  };

  const press = () => {
    const { earlyWarningModalRef, estimatedDuration, shouldShowEarlyCompletionWarning: isEarly } = player;
    const warning = earlyWarningModalRef.current;
    if (isComplete) leaving.leave(player.onBack);
    else if (warning && isEarly(leaving.tracker.current, options.cumulativeTimeSpent, estimatedDuration)) {
      warning.setOnContinue(complete);
      warning.setOnCancel(onStay);
      warning.open();
    } else complete();
  };

  const isOrdered = player.canAccessNextActivityWithRespectToRigidFlow;
  return {
    isComplete,
    /** For the tracker: whether the save that it is about to make completes the activity. */
    completesNow,
    press,
    /** What every player's footer gets. */
    footer: {
      onNext: press,
      currentActivityIndex: player.currentActivityIndex,
      totalNoOfActivities: player.totalNoOfActivities,
      isGoBackToListing: !isOrdered && player.isNextActivityMandatory,
      completedFooter: isComplete,
      updatedFooterLabel: CurrentLanguage.Language,
      shouldShowInfoIcon: true,
      onPressInfoIcon: () => player.infoIconModalRef.current?.open(),
    },
  };
}
