export const SkillAssessmentStatus = {
  PENDING: 0,
  /** While the skill still has `toAllowSelfAssessment`, the server is working out its score. */
  COMPLETED: 1,
  AWAITING: 2,
} as const;
