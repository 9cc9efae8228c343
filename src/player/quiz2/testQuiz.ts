import type { QuestionRecord, QuizData, QuizSettings } from './records';

const question = (number: number): QuestionRecord => ({
  questionId: `q${number}`,
  text: `Question ${number}`,
  type: 1,
  answers: [1, 2].map((optionNumber) => ({
    optionNumber,
    text: `Option ${optionNumber}`,
    isCorrect: null,
    isActive: false,
  })),
  chosenAnswerIdsByLearner: null,
});

/** For tests: three questions in two sections. The first option is always right. */
export const testQuiz = (settings: QuizSettings = {}): QuizData => ({
  settings,
  sections: [
    { sectionId: 's1', title: 'Wind', questions: [question(1), question(2)] },
    { sectionId: 's2', title: 'Power', questions: [question(3)] },
  ],
  remainTimeInSeconds: 60,
  contentLanguage: 'en',
});

/** Settings that show the right answer, its correctness, both or neither after each question. */
export const revealModes = {
  none: {},
  correctness: { revealAnswersForCorrect: true },
  answer: { revealQuestionType: 1 },
  both: { revealQuestionType: 1, revealAnswersForCorrect: true },
} satisfies Record<string, QuizSettings>;
