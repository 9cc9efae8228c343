import { questionText } from '../../../backend/web/questionText';
import { signInWith } from '../../../test/signInWith';
import type { QuizSettingsRecord } from '../../models/quiz/QuizSettings';
import { QuizParticipantApi } from './QuizParticipantApi';
import type { QuizRecord } from './readQuiz';

export const address = { quizId: 5, isHostedModule: false, moduleId: 4 };

/** For tests: a quiz of three questions; the second option is right, in the last one the third as well. */
export const quizRecord = (
  settings: QuizSettingsRecord = {},
  more: Partial<QuizRecord> = {},
): QuizRecord => ({
  analyticsId: 1,
  attemptCount: 0,
  isRevealed: false,
  quizMetaData: JSON.stringify(settings),
  questionAnswers: [[2], [2], [2, 3]].map((right, index) => ({
    serializedString: questionText([`Question ${index + 1}`, ['A', 'B', 'C'], right, 1]),
    questionNo: index + 1,
    difficultyLevel: 1,
  })),
  ...more,
});

/** Signs in somebody who may work offline, or may not. */
export const signIn = (isAllowedOffline = true) =>
  signInWith(
    {},
    { userName: 'mila', userId: 7, dbPointer: 'Nordwind', allowOffline: () => isAllowedOffline },
  );

export const loadQuiz = () => QuizParticipantApi.retrieveQuizForParticipant(address);
