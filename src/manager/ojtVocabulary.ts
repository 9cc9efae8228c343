/** The service's states of an on-the-job training. Lists can be filtered by them. */
export const OJTStatus = {
  /** Only an option in filters, never the state of a training. */
  SHOW_ALL: 'SHOW_ALL',
  NOT_STARTED: 'NOT_STARTED',
  IN_PROGRESS: 'IN_PROGRESS',
  /** The attempt has ended, and the evaluator may evaluate it again. */
  OBSERVATION: 'OBSERVATION',
  /** The evaluator has to complete the training, or to evaluate the attempt again. */
  CONCLUDED: 'CONCLUDED',
  READY_REATTEMPT: 'READY_REATTEMPT',
  AWAIT_REATTEMPT: 'AWAIT_REATTEMPT',
  COMPLETED: 'COMPLETED',
} as const;
export type OJTStatus = (typeof OJTStatus)[keyof typeof OJTStatus];

// The service's own words for codes: the first two are used in request addresses, the third in replies.

/** One code starts an attempt, another one ends it. */
export const OJTVerificationCodeType = { START: 'START', CONCLUDE: 'CONCLUDE' } as const;
export type OJTVerificationCodeType = keyof typeof OJTVerificationCodeType;

export const OJTVerificationCodeAction = { VERIFY: 'VERIFY', GENERATE: 'GENERATE' } as const;
export type OJTVerificationCodeAction = keyof typeof OJTVerificationCodeAction;

export const OJTVerificationResult = {
  VERIFIED: 'VERIFIED',
  INVALID: 'INVALID',
  EXPIRED: 'EXPIRED',
  /** The learner's current code is of the other type, START instead of CONCLUDE or the reverse. */
  OTHER_TYPE_ALIVE: 'OTHER_TYPE_ALIVE',
} as const;
export type OJTVerificationResult = keyof typeof OJTVerificationResult;
