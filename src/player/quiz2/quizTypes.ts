export const ViewType = {
  InstructionView: 1,
  QuestionsView: 2,
  ResultView: 3,
  Alert: 4,
  LanguageSelection: 5,
  Loading: 6,
} as const;
export type ViewType = (typeof ViewType)[keyof typeof ViewType];

export const QuestionType = { SingleSelection: 1, MultipleSelection: 2, Ai: 3 } as const;

/** When the right answers are shown. */
export const RevealAnswer = { Default: 0, AfterEveryQuestion: 1, OnCompletingQuiz: 2 } as const;

/** Keys under which the device stores plain texts. */
export const AsyncStorageKeys = { QUIZ_THEME: 'quiz-theme', QUIZ_SESSION_ID: 'quiz-session-id' } as const;
