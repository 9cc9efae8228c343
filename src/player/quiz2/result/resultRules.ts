import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { isTrueOrFalse } from '../../../core/services/textFunctions';
import type { ResultRecord } from '../records';

/** The attempt that counts, and what the learner may know of its result. */
export function readResult({ summaryResult, quizData }: ResultRecord) {
  const main = summaryResult?.find((one) => one.isMainScoreRate);
  // Without a verdict from the server, the learner has neither passed nor failed.
  const isPassed = main?.isPassed == null || main.isPassed === '' ? null : isTrueOrFalse(main.isPassed);
  return {
    main: main ?? {},
    showResults: main !== undefined && quizData?.settings?.doNotPublishResults !== true,
    isFail: isPassed === false,
    isPassed,
  };
}

export function titleOf({ showResults, isPassed }: ReturnType<typeof readResult>): string {
  const { thankYouMessage, failQuiz, passedQuiz, congratulations } =
    CurrentLanguage.Language.quizRevamp.result;
  if (!showResults) return thankYouMessage;
  if (isPassed === null) return congratulations;
  return isPassed ? passedQuiz : failQuiz;
}
