/** Why the server refuses a submission. */
export const QUIZ_ERROR_CODES = {
  /** No attempt is left. */
  EXHAUSTED_ATTEMPTS: 'KOR_Quiz_001',
} as const;
