/** What requests are ordered by, and which way round. */
export const AssessmentRequestSortKeys = {
  REQUESTED_ON: 'requestedOn',
  STATUS: 'status',
  ASC: 'asc',
  DESC: 'desc',
} as const;
export type RequestOrder = 'asc' | 'desc';
