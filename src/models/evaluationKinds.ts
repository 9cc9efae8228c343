/** What the evaluator is to the person evaluated. */
export const EvaluationCategory = { SELF: 1, PEER: 2, REPORTEE: 3, MANAGER: 4 } as const;

export const EvaluationType = {
  /** The survey at the end of a module. */
  MODULE_FEEDBACK: 1,
  '360_DEGREE_FEEDBACK': 2,
  /** A survey that belongs to no module. */
  GENERAL_FEEDBACK: 3,
  JOURNEY_FEEDBACK: 4,
  OJT_EVALUATION: 5,
  // The app uses these two for its own tiles; no server sends them.
  APPROVAL_LEARNER: 6,
  APPROVAL_APPROVER: 7,
} as const;

/** Whether the user conducts an on-the-job training or takes it. */
export const OJTType = { CONDUCT: 'CONDUCT', TAKE: 'TAKE' } as const;
