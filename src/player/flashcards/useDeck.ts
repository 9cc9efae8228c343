import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showFailureBriefly } from '../../core/showFailure';
import type { OpenActivity } from '../ActivityLoader';
import type { ActivityPlayerProps } from '../ActivityPlayerProps';
import { ActivityItemsUsageAnalyticsModel } from '../analytics/ActivityItemsUsageAnalyticsModel';
import type { AnalyticsTracker } from '../analytics/AnalyticsTracker';
import { useVisit } from '../useVisit';
import type { FlashcardActivity } from './deck/FlashcardActivity';
import type { FlashcardPage } from './deck/FlashcardPage';
import type { FlashcardAnswer } from './deck/FlashcardQuestion';
import { saveFlashcardQuestionResponse } from './requests';

export type DeckProps = ActivityPlayerProps & OpenActivity<FlashcardActivity>;

interface DeckOptions {
  /** Whether the next save completes the deck. */
  completesNow: () => boolean;
  onStart: () => void;
}

const CHECK_INTERVAL = 1000;

function firstCardOf(deck: FlashcardActivity, usage: ActivityItemsUsageAnalyticsModel): number {
  if (!deck.isAllQuestionsAnswered(true)) return 0;
  // If all cards were seen but the deck isn't complete, open the last one: the learner only has to press the
  // button there.
  return usage.isUsageAlreadyComplete() && !deck.isComplete
    ? deck.flashcardPages.length - (deck.hasQuiz() ? 0 : 1)
    : usage.getCurrentUsageIndex();
}

/** Tracks which card is open, how long each was open, and whether the deck can be completed. */
export function useDeck(props: DeckProps, { completesNow, onStart }: DeckOptions) {
  const { details: deck } = props;
  const [usage] = useState(
    () =>
      new ActivityItemsUsageAnalyticsModel({
        activityItemsCount: deck.flashcardPages.length,
        previousUsageAnalytics: deck.usageAnalytics,
      }),
  );
  const [firstCard] = useState(() => firstCardOf(deck, usage));
  const [card, setCard] = useState(firstCard);
  const openCard = useRef(firstCard);
  const tracker = useRef<AnalyticsTracker | null>(null);
  const addedTime = useRef(0);
  const isDone = () => usage.isUsageComplete() && deck.isAllQuestionsAnswered(true);
  const [canComplete, setCanComplete] = useState(isDone);
  const [isSaving, setIsSaving] = useState(false);
  const [, setResponses] = useState(0);

  /** Adds the time since the last call to the open card. */
  const addTime = () => {
    const time = tracker.current?.getCurrentTotalActiveTime() ?? 0;
    usage.updateCurrentUsageAnalytics(openCard.current + 1, time - addedTime.current);
    addedTime.current = time;
    setCanComplete(isDone());
  };
  useVisit(props, {
    updateCurrentUsageAnalytics: () => {
      addTime();
      return { metaData: usage.getCurrentUsageAnalytics(), markComplete: completesNow() };
    },
    onStart: (started) => {
      tracker.current = started;
      started.setControlTimeout();
      onStart();
    },
  });

  // Count the time while the card is open, not only when the learner swipes on: the last card is never left
  // that way.
  const checkOpenCard = useEffectEvent(() => {
    addTime();
    return usage.currentUsageAnalytics[openCard.current] !== 0;
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each card anew
  useEffect(() => {
    const timer = setInterval(() => checkOpenCard() && clearInterval(timer), CHECK_INTERVAL);
    return () => clearInterval(timer);
  }, [card]);

  const turnTo = (next: number) => {
    addTime();
    openCard.current = next;
    setCard(next);
  };
  /** Call this after a question was answered or opened for another attempt. */
  const noteResponse = () => {
    setResponses((count) => count + 1);
    setCanComplete(isDone());
  };
  const saveResponse = async (page: FlashcardPage, answer: FlashcardAnswer) => {
    addTime();
    setIsSaving(true);
    try {
      const timeSpent = usage.getCurrentUsageAnalytics()[deck.flashcardPages.indexOf(page)];
      return await saveFlashcardQuestionResponse(page, answer, timeSpent, props);
    } catch (failure) {
      showFailureBriefly(CurrentLanguage.Language.activity.quiz.cannotSubmitQuiz);
      throw failure;
    } finally {
      setIsSaving(false);
      noteResponse();
    }
  };

  const newest = useRef({ saveResponse, noteResponse });
  useEffect(() => {
    newest.current = { saveResponse, noteResponse };
  });
  // These functions never change, so that the memoised cards don't render again.
  const [actions] = useState(() => ({
    saveResponse: (...save: Parameters<typeof saveResponse>) => newest.current.saveResponse(...save),
    noteResponse: () => newest.current.noteResponse(),
  }));

  const page: FlashcardPage | undefined = deck.flashcardPages[card];
  const isQuestionOpen = Boolean(page?.isUnanswered() && page.isMandatory());
  const isLastCard = card === deck.flashcardPages.length - (deck.hasQuiz() ? 0 : 1);
  return {
    firstCard,
    card,
    turnTo,
    ...actions,
    isDone,
    canComplete,
    /** The learner can't go on until the question on this card is answered and saved. */
    isLocked: isQuestionOpen || isSaving,
    isAtEnd: isLastCard && deck.isAllQuestionsAnswered(true),
  };
}
