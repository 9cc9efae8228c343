import { useRef, useState } from 'react';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { showFailure } from '../core/showFailure';
import type { OpenActivity } from './ActivityLoader';
import type { ActivityPlayerProps } from './ActivityPlayerProps';

interface CompletionOptions {
  player: ActivityPlayerProps;
  open: Pick<OpenActivity<unknown>, 'variantActivityId' | 'leaving'>;
  /** Whether the activity was complete when it was opened. */
  isComplete: boolean;
  /** Minutes spent on earlier visits. */
  cumulativeTimeSpent: number;
  /** Whether the learner did what the activity asks for. */
  isDone?: () => boolean;
  /** How long the learner sees "completing" at least, in milliseconds. */
  completionTime?: number;
  onCompleted?: () => void;
  /** Called if the learner was warned of completing very early, and wants to stay. */
  onStay?: () => void;
}

const nothing = () => undefined;

/** For the button in an activity's footer: saves, completes the activity and opens the next one. */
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
        // Name the activity in this message, because the next one is open when it shows.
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
    /** For the tracker: whether its next save completes the activity. */
    completesNow,
    press,
    /** Props for the player's `ActivityFooter`. */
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
