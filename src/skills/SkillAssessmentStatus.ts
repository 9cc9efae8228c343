export const SkillAssessmentStatus = {
  PENDING: 0,
  /** While the skill still allows a self-assessment, its score is being worked out. */
  COMPLETED: 1,
  AWAITING: 2,
} as const;
