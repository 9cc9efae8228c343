/** The server's codes for a learner's relation to a module before a manager enrols them. */
export const EnrollmentStatusCodes = {
  CAN_ENROLL: 0,
  ENROLLED: 1,
  BATCH_INSTRUCTOR: 2,
  ACTIVE_IN_SINGLE_BATCH: 3,
  ACTIVE_IN_MULTI_BATCH: 4,
  EVALUATOR: 5,
} as const;

/** What a manager has just done with a reportee. */
export const ENROLLMENT_ACTIONS = { ENROLLED: 0, UNENROLLED: 1 } as const;
