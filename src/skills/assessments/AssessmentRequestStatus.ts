/** How far the manager is with a reportee's request. */
export const AssessmentRequestStatus = {
  IN_PROGRESS: 'IN_PROGRESS',
  COMPLETED: 'COMPLETED',
  NOT_STARTED: 'NOT_STARTED',
} as const;
export type AssessmentRequestStatus = (typeof AssessmentRequestStatus)[keyof typeof AssessmentRequestStatus];
