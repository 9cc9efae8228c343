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
  /** Whether the save that is about to be made completes the deck. */
  completesNow: () => boolean;
  onStart: () => void;
}

const GLANCE = 1000;

function firstCardOf(deck: FlashcardActivity, usage: ActivityItemsUsageAnalyticsModel): number {
  if (!deck.isAllQuestionsAnswered(true)) return 0;
  // All of it seen, what is missing is the button below the last card.
  return usage.isUsageAlreadyComplete() && !deck.isComplete
    ? deck.flashcardPages.length - (deck.hasQuiz() ? 0 : 1)
    : usage.getCurrentUsageIndex();
}

/** Which card is open, how long each one has been, and what of the deck is left to do. */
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
  const creditedTime = useRef(0);
  const isDone = () => usage.isUsageComplete() && deck.isAllQuestionsAnswered(true);
  const [canComplete, setCanComplete] = useState(isDone);
  const [isSaving, setIsSaving] = useState(false);
  const [, setResponses] = useState(0);

  /** The time since the last call belongs to the card that is open. */
  const credit = () => {
    const time = tracker.current?.getCurrentTotalActiveTime() ?? 0;
    usage.updateCurrentUsageAnalytics(openCard.current + 1, time - creditedTime.current);
    creditedTime.current = time;
    setCanComplete(isDone());
  };
  useVisit(props, {
    updateCurrentUsageAnalytics: () => {
      credit();
      return { metaData: usage.getCurrentUsageAnalytics(), markComplete: completesNow() };
    },
    onStart: (started) => {
      tracker.current = started;
      started.setControlTimeout();
      onStart();
    },
  });

  // A card counts as seen while it is read, not only once it is left: the last one is never turned.
  const look = useEffectEvent(() => {
    credit();
    return usage.currentUsageAnalytics[openCard.current] !== 0;
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each card anew
  useEffect(() => {
    const timer = setInterval(() => look() && clearInterval(timer), GLANCE);
    return () => clearInterval(timer);
  }, [card]);

  const turnTo = (next: number) => {
    credit();
    openCard.current = next;
    setCard(next);
  };
  /** A question was answered or opened again. */
  const noteResponse = () => {
    setResponses((count) => count + 1);
    setCanComplete(isDone());
  };
  const saveResponse = async (page: FlashcardPage, answer: FlashcardAnswer) => {
    credit();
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
  // The same functions at every drawing: the cards need not be drawn again for them.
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
    /** The question on the open card has to be answered first. */
    isLocked: isQuestionOpen || isSaving,
    isAtEnd: isLastCard && deck.isAllQuestionsAnswered(true),
  };
}
