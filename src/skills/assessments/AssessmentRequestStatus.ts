/** How far the manager has come with a reportee's request for a rating. */
export const AssessmentRequestStatus = {
  IN_PROGRESS: 'IN_PROGRESS',
  COMPLETED: 'COMPLETED',
  NOT_STARTED: 'NOT_STARTED',
} as const;
export type AssessmentRequestStatus = (typeof AssessmentRequestStatus)[keyof typeof AssessmentRequestStatus];
