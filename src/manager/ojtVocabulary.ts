/** Where an on-the-job training stands for its learner. The service sends these, and lists are filtered by them. */
export const OJTStatus = {
  /** In filters alone. */
  SHOW_ALL: 'SHOW_ALL',
  NOT_STARTED: 'NOT_STARTED',
  IN_PROGRESS: 'IN_PROGRESS',
  /** The attempt has ended, and may be evaluated again. */
  OBSERVATION: 'OBSERVATION',
  /** The attempt waits for the evaluator to complete the training, or to evaluate it again. */
  CONCLUDED: 'CONCLUDED',
  READY_REATTEMPT: 'READY_REATTEMPT',
  AWAIT_REATTEMPT: 'AWAIT_REATTEMPT',
  COMPLETED: 'COMPLETED',
} as const;
export type OJTStatus = (typeof OJTStatus)[keyof typeof OJTStatus];

// The service's own words: the first two stand in addresses, the third in its answers.

/** A code opens an attempt, another one ends it. */
export const OJTVerificationCodeType = { START: 'START', CONCLUDE: 'CONCLUDE' } as const;
export type OJTVerificationCodeType = keyof typeof OJTVerificationCodeType;

export const OJTVerificationCodeAction = { VERIFY: 'VERIFY', GENERATE: 'GENERATE' } as const;
export type OJTVerificationCodeAction = keyof typeof OJTVerificationCodeAction;

export const OJTVerificationResult = {
  VERIFIED: 'VERIFIED',
  INVALID: 'INVALID',
  EXPIRED: 'EXPIRED',
  /** The learner has a code for the other end of a session. */
  OTHER_TYPE_ALIVE: 'OTHER_TYPE_ALIVE',
} as const;
export type OJTVerificationResult = keyof typeof OJTVerificationResult;
