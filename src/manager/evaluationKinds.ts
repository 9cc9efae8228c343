/** The relation between evaluator and evaluatee. */
export const EvaluationCategory = { SELF: 1, PEER: 2, REPORTEE: 3, MANAGER: 4 } as const;

export const EvaluationType = {
  /** The survey at the end of a module. */
  MODULE_FEEDBACK: 1,
  '360_DEGREE_FEEDBACK': 2,
  /** A survey of its own. */
  GENERAL_FEEDBACK: 3,
  JOURNEY_FEEDBACK: 4,
  OJT_EVALUATION: 5,
  // Tiles of the app alone: no server sends these two.
  APPROVAL_LEARNER: 6,
  APPROVAL_APPROVER: 7,
} as const;

/** Whether somebody conducts an on-the-job training or takes it. */
export const OJTType = { CONDUCT: 'CONDUCT', TAKE: 'TAKE' } as const;
