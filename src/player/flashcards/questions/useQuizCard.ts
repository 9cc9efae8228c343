import { useEffect, useRef, useState } from 'react';
import type { FlashcardPage } from '../deck/FlashcardPage';
import { type FlashcardAlertType, type FlashcardAnswer, FlashcardQuestion } from '../deck/FlashcardQuestion';
import type { FlashcardPageViewProps } from '../FlashcardPageView';
import { type Matches, matchAnswer } from './matching';

type QuizCardOptions = Pick<
  FlashcardPageViewProps,
  'flashcardPage' | 'onSaveQuestionResponse' | 'onReattempt'
>;

const { ALERT_TYPES } = FlashcardQuestion;
const RESULT_STAYS = 3000;
const NO_MATCHES: Matches = new Map();

const itemsToMatch = (page: FlashcardPage) => ({
  sources: page.getMatchSourceItems(),
  destinations: page.getMatchDestinationItems(),
});

/** The state of a question, from the first choice to the last attempt. */
export function useQuizCard({ flashcardPage: page, onSaveQuestionResponse, onReattempt }: QuizCardOptions) {
  const question = page.pageMetaData.questionConfig!;
  const response = page.pageMetaData.questionResponse!;
  const isMatch = question.getIsMatchOptions();
  const [isAnswered, setIsAnswered] = useState(response.isAnswered());
  const [isSubmittingQuiz, setIsSubmitting] = useState(false);
  const [options, setOptions] = useState<string[]>([]);
  const [matches, setMatches] = useState(NO_MATCHES);
  const [toMatch, setToMatch] = useState(() => itemsToMatch(page));
  const [alertType, setAlertType] = useState<FlashcardAlertType | 0>(0);
  const [isResultOpen, setIsResultOpen] = useState(false);
  /** Changes whenever the countdown has to start again. */
  const [countdown, setCountdown] = useState(0);
  const closing = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(closing.current), []);

  const selection: FlashcardAnswer = isMatch
    ? matchAnswer(toMatch.sources, toMatch.destinations, matches)
    : options;
  const isComplete = isMatch ? matches.size === toMatch.sources.length : options.length > 0;

  const reopen = () => {
    setIsAnswered(false);
    setOptions([]);
    setMatches(NO_MATCHES);
    setToMatch(itemsToMatch(page));
    setCountdown((count) => count + 1);
  };
  const outcomeOf = (isCorrect: boolean) => {
    if (response.isTimedOut()) return ALERT_TYPES.TIMED_OUT;
    if (isCorrect) return ALERT_TYPES.CORRECT_ANSWER;
    return response.pastAttemptsCount < question.reattemptCount
      ? ALERT_TYPES.REATTEMPT_QUIZ
      : ALERT_TYPES.WRONG_ANSWER;
  };
  const submit = async (answer: FlashcardAnswer, onFailure?: () => void) => {
    setIsSubmitting(true);
    try {
      const { isCorrect } = await onSaveQuestionResponse(page, answer);
      const outcome = outcomeOf(isCorrect);
      setIsAnswered(true);
      setToMatch(itemsToMatch(page));
      setAlertType(outcome);
      setIsResultOpen(true);
      if (outcome !== ALERT_TYPES.REATTEMPT_QUIZ) {
        closing.current = setTimeout(() => setIsResultOpen(false), RESULT_STAYS);
      }
    } catch {
      onFailure?.();
    } finally {
      setIsSubmitting(false);
    }
  };

  return {
    isAnswered,
    isSubmittingQuiz,
    canSubmit: isComplete && !isSubmittingQuiz,
    submit: () => void submit(selection),
    timeOut: () => {
      response.markAsTimedOut();
      void submit(selection, () => setCountdown((count) => count + 1));
    },
    countdown,

    userAnswer: (isAnswered ? response.getAnswer() : options) as string[],
    onUpdateUserOption: (group: string) => {
      if (!question.getIsMultiChoice()) setOptions([group]);
      else if (options.includes(group)) setOptions(options.filter((one) => one !== group));
      else setOptions([...options, group]);
    },
    matches,
    onUpdateUserMatchOption: setMatches,
    ...toMatch,
    matchCorrectAnswers: isAnswered
      ? page.getResultOfMatchItemsBasedOnSourceItems(toMatch.sources, toMatch.destinations)
      : [],

    alertType,
    isResultOpen,
    closeResult: () => {
      clearTimeout(closing.current);
      setIsResultOpen(false);
    },
    reattempt: () => {
      setIsResultOpen(false);
      response.performReattempt();
      reopen();
      onReattempt();
    },
    /** Keeps the answer and uses up the remaining attempts. */
    rejectReattempt: () => {
      setIsResultOpen(false);
      const answer = response.getAnswer();
      while (response.pastAttemptsCount < question.reattemptCount) response.performReattempt();
      void submit(answer, reopen);
    },
  };
}
