import { useState } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showFailureBriefly } from '../../core/showFailure';
import { logFailure } from '../../models/logFailure';
import { useLatest } from '../../ui/useLatest';
import type { OpenActivity } from '../ActivityLoader';
import type { ActivityPlayerProps } from '../ActivityPlayerProps';
import type { ActivityItemsUsageAnalyticsModel } from '../analytics/ActivityItemsUsageAnalyticsModel';
import { useItemTimes } from '../analytics/useItemTimes';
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
  const {
    usage,
    first: firstCard,
    open: card,
    turnTo,
    addTime,
  } = useItemTimes(props, {
    count: deck.flashcardPages.length,
    getFirst: (earlier) => firstCardOf(deck, earlier),
    completesNow,
    onStart,
    onTime: () => setCanComplete(isDone()),
  });
  const isDone = () => usage.isUsageComplete() && deck.isAllQuestionsAnswered(true);
  const [canComplete, setCanComplete] = useState(isDone);
  const [isSaving, setIsSaving] = useState(false);
  const [, setResponses] = useState(0);

  /** Call this after a question was answered or opened for another attempt. */
  const handleResponse = () => {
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
      logFailure('Flashcard answer', failure);
      showFailureBriefly(CurrentLanguage.Language.activity.quiz.cannotSubmitQuiz);
      throw failure;
    } finally {
      setIsSaving(false);
      handleResponse();
    }
  };

  const latest = useLatest({ saveResponse, handleResponse });
  // These functions never change, so that the memoised cards don't render again.
  const [actions] = useState(() => ({
    saveResponse: (...save: Parameters<typeof saveResponse>) => latest.current.saveResponse(...save),
    handleResponse: () => latest.current.handleResponse(),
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
