/** The server's names for the fields and directions to sort assessment requests by. */
export const AssessmentRequestSortKeys = {
  REQUESTED_ON: 'requestedOn',
  STATUS: 'status',
  ASC: 'asc',
  DESC: 'desc',
} as const;
export type RequestOrder = 'asc' | 'desc';
