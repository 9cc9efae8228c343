/** What the quiz shows. The first three are also the server's status of a learner's attempt. */
export const QuizViewMode = {
  NOT_STARTED: 1,
  ANSWERING: 2,
  SUBMITTED: 3,
  PROCTORED: 4,
  TIMEUP_NOTIFICATION: 5,
  VIEWING: 6,
} as const;

export type QuizViewMode = (typeof QuizViewMode)[keyof typeof QuizViewMode];
