/** Who assesses a skill. */
export const SkillAssessmentProvider = {
  CODERBYTE: 1,
  QUIZ: 2,
  EVALUATION: 3,
  ADAPTIVE_ASSESSMENT: 4,
  HACKEREARTH: 5,
  MERCER_METTL: 6,
  IMOCHA: 7,
  /** Learners rate themselves. */
  GROWTH_SIMPLE_SKILL_ASSESSMENT: 8,
} as const;
