/** The status of a learner's photo for proctored quizzes, with the numbers that the quiz service uses. */
export const ApprovalStatus = {
  PENDING_CAPTURE: 1,
  PENDING_VERIFICATION: 2,
  APPROVED: 3,
  REJECTED: 4,
  REQUEST_UPDATE: 5,
} as const;
